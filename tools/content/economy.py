#!/usr/bin/env python3
"""Plays the economy of the game with expected values, for a regular and a rare player over three years.

    python3 tools/content/economy.py             their pace, and whether every goal still holds; ends with 1 if not
    python3 tools/content/economy.py --detail    where strength and income come from, and the power on the way

It is for the months and years. The first hour and the first week are measured with ./playtest, whose player is faster
than these two: they get no gold from the guide and fight with one weapon.

Most numbers are read from the tables. The curves in section 1 stand for the worth of relics, cards, mates, costumes
and titles: whoever changes one of those changes it here too.
"""
import csv, math, pathlib, subprocess, sys, tempfile

HERE = pathlib.Path(__file__).resolve().parent
TABLES = {path.stem: path for path in (HERE / "../../content/tables").glob("*.csv")}
MADE = tempfile.TemporaryDirectory()
for script in HERE.glob("*.js"):
    subprocess.run(["node", script, MADE.name], check=True)
TABLES |= {path.stem: path for path in pathlib.Path(MADE.name).glob("*.csv")}


def read(table):
    with open(TABLES[table], newline="") as f:
        return list(csv.DictReader(f))


# ---------------------------------------------------------------- 1. curves of the tables

TABLE_END = len(read("spec_wave"))


def worn(series, stat):
    """A stat of one series at level 1: C, B, A, S, SS, SSS and SSS with four stars."""
    rows = [r for r in read("spec_equipment") if int(r["group"]) == series and r["star"] in "04"]
    return [next((float(r["stat_value_%d" % n]) for n in range(1, 6) if r["stat_key_%d" % n] == stat), 0) for r in rows]


# Equipment by the first series of each kind. `units`: pieces of grade C that merging eats for a grade.
SWORD, ARMOUR, SHOES, NECKLACE, RING = 1, 16, 19, 22, 25
STAR_COPIES = [int(r["star_up_need_count"]) for r in read("spec_equipment")[5:9]]
EQ_UNITS = [1, 4, 16, 64, 256, 1024, 1024 + 256 * sum(STAR_COPIES)]
EQ_ATTACK = worn(SWORD, "attack_damage")              # ring and necklace carry half of it each
EQ_HP = worn(ARMOUR, "hp")                            # helmet and shoes carry half of it each
EQ_DEFENSE = worn(ARMOUR, "defense")                  # helmet the same
EQ_PERCENT = [a + b for a, b in zip(worn(SWORD, "attack_damage_per"), worn(RING, "attack_damage_per"))]
EQ_CRIT = worn(RING, "critical_rate")
EQ_POWER = worn(NECKLACE, "critical_power")
EQ_SPEED = worn(SHOES, "attack_speed")
EQ_ABILITY = worn(NECKLACE, "ability_damage")
LEVEL_GAIN = .06
SET_BUFF = [(r["buff_type"], float(r["buff_value"]) * (.01 if r["buff_type"] == "attack_damage_per" else 1))
            for r in read("spec_buff_equipment")]

# The greatsword's abilities, worth as much as those of the other classes: damage %, % a level, cooldown, hits a cast.
ABILITY = [(float(r["damage"]), float(r["up_damage"]), float(r["cool_time"]), hits)
           for r, hits in zip(read("spec_ability"), (2, 6, 1, 30))]

# Mastery, tier by tier in the order a sensible player learns it: node, value at level 1, gain a level (five levels each).
NODE = {int(r["id"]): (int(r["id"]), float(r["value"]), float(r["up"])) for r in read("spec_elite")}
MASTERY = [[NODE[node] for node in tier] for tier in (
    (100, 105, 106, 103, 101, 102, 107, 104, 109, 108), (200, 203, 201, 202, 206, 204, 205),
    (305, 304, 301, 300, 307, 306, 303, 302, 308), (405, 406, 400, 401, 404, 402, 403))]

# Relics by grade: number, stones for a level, highest level, worth of one damage relic at level 1 (attack %),
# and how many of them raise damage and health.
RELIC = []
for grade, worth in enumerate(((10, 4, 3), (10, 6, 4), (12, 7, 4), (15, 8, 5), (20, 8, 5)), 1):
    of_grade = [r for r in read("spec_relics") if int(r["grade"]) == grade]
    RELIC.append((len(of_grade), int(of_grade[0]["need_stone"]), int(of_grade[0]["max_level"])) + worth)
RELIC_LEVEL_GAIN = .10                                # of the level-1 worth, each level
RELIC_HEALTH = .3                                     # a health relic gives this share of a damage relic

# Cards and mates: what they add once so many have come in (cards: attack %, mates: a factor on all damage).
CARD = [(0, 0), (20, .10), (100, .3), (500, .8), (2000, 1.6), (8000, 3.0), (40000, 5.0)]
MATE = [(0, 0), (1, .05), (10, .12), (60, .25), (300, .45), (1500, .8), (6000, 1.2)]
SMITHY_STONES = sum(int(r["need_scroll"]) for r in read("spec_smithy"))
SMITHY_PERCENT = sum(float(r["stat_value"]) for r in read("spec_smithy") if r["stat_key"] == "attack_damage_per")
SKIN_PRICE, SKIN_PERCENT = 1500, .06                  # gems and attack of one costume part
TITLE_PERCENT = .03                                   # attack of one title

# Clover of speed: kills and speed factor.
SPEED = [(int(r["need_exp"]), float(r["stat_value"])) for r in read("spec_clover") if r["stat_key"] == "game_speed"]

# VIP (earned by playing): points to leave the level, what the level adds.
VIP = [(int(r["condition_1"]), {r["stat_%d" % n]: float(r["stat_value_%d" % n]) for n in (1, 2, 3) if r["stat_%d" % n]})
       for r in read("spec_vip")]


def a_day(table, days, item, kind, count, **only):
    """What rows of a table bring of one kind, spread over so many days."""
    return sum(int(r[count]) for r in read(table) if r[item] == kind and all(r[k] == v for k, v in only.items())) / days


def tasks(kind, group, days):
    return a_day("spec_task", days, "reward_type", kind, "reward_count", group=group)


VIP_POINTS_A_DAY = tasks("vipPoint", "1", 1) + tasks("vipPoint", "2", 7)

# Gems a day besides level-ups, jewel dungeon and world map, and the best stage from which they flow.
GEMS_A_DAY = dict(tasks=(tasks("gem", "1", 1), 105), weekly=(tasks("gem", "2", 7), 105),
                  login=(a_day("spec_daily_reward", 7, "item_1", "gem", "item_cnt_1"), 10), free_shop=(60, 11),
                  season_pass=(a_day("spec_season_pass", 30, "free_reward", "gem", "free_reward_cnt", sorting="1"), 35),
                  expeditions=(30, 150),
                  events=(a_day("spec_biweekly_daily_reward", 14, "reward_type", "gem", "reward_count", event_id="1") +
                          a_day("spec_biweekly_event_pass", 14, "free_reward_type", "gem", "free_reward_count",
                                event_id="1"), 250))
# The two-week events bring equipment and mates by turns: pieces of grade C and mates, spread over all days.
EVENT_PIECES, EVENT_MATES = 9, 1.2
DRAW_PRICE = 60                                       # one of a draw of 20
BOX_PRICE = 300


# ---------------------------------------------------------------- 2. the rules of the game

def curve(points, x):
    """Straight lines between points."""
    if x <= points[0][0]:
        return points[0][1]
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        if x <= x1:
            return y0 + (y1 - y0) * (x - x0) / (x1 - x0)
    return points[-1][1]


def built_in_hp(d):
    for end, a, b in [(79, 300, 4950), (150, 350, 950), (270, 400, -6550), (470, 500, -33550), (790, 700, -127550),
                      (1280, 1000, -364550), (2000, 1500, -1004550), (3020, 5000, -8004550), (4121, 15000, -38204550),
                      (5999, 50000, -182474550), (8999, 150000, -782474550), (19999, 500000, -3932474550)]:
        if d <= end:
            return a * d + b
    return 5000000 * d - 38242665240


def built_in_attack(d):
    t = d // 10
    return 15 * t + 140 if d < 6000 else 17 * t + 132 if d < 8000 else (t - 4) * (18 if d < 10000 else 20) + 200


class Tables:
    def __init__(self):
        self.option = {r["option_id"]: int(r["option_value"]) for r in read("spec_option")}
        self.wave = [(int(r["hp"]), int(r["atk"])) for r in read("spec_wave")]
        self.segment = [{k: int(v) for k, v in r.items()} for r in read("spec_wave_reward")]
        self.last = next(r["wave"] for r in self.segment if r["id"] == self.option["WORLD_MAP_SIZE"] - 1)
        self.boss = {r["wave"]: r for r in self.segment}

    def monster(self, stage):
        return self.wave[stage - 1] if stage <= len(self.wave) else (built_in_hp(stage), built_in_attack(stage))


def monsters(stage):
    return stage // 10 + 10 if stage < 200 else 30


def need_exp(level, o):
    for end, mult in [(1, 78), (4, 60), (5, 150), (9, 60), (15, 100), (19, 160), (29, 220), (39, 260), (49, 300),
                      (59, 350), (69, 400), (79, 450), (89, 500), (99, 550)]:
        if level <= end:
            return mult * level
    return level * o["ROLE_LEVEL_UP_NEED_EXP_MULT_%d" % min(level // 10 * 10, 140)]


def rebirth_stones(stage):
    return 5 * (stage // 10) + 25 if stage < 540 else 3 * (stage // 10) + 136


def relic_draw_cost(n):
    if n < 5:
        return (n + 1) * (n + 2) // 5 + 7
    m = n if n < 12 else n - 3 if n < 22 else n - 10
    return m * (m - 1) // 5 + 7


def equipment_cost(level):
    return 5 * level + 10 * (level // 5) if level < 50 else 20 * level + 40 * (level // 10)


def ability_cost(level):
    return 3 * level + level // 5 * 30 + level // 11 * 60


DUNGEON_HP = [205e3, 8e5, 4e6, 10.5e6, 24e6, 66.75e6, 133.5e6, 267e6, 665e6, 950e6, 1.266e9, 1.688e9, 2.25e9, 3e9,
              4e9, 12e9, 17e9, 29e9, 42e9, 54e9, 120e9, 180e9, 240e9, 310e9, 370e9, 430e9, 810e9, 1.2e12, 1.6e12, 1.9e12]
STONE_HP = [30e3, 72.5e3, 350e3, 9e5, 2.125e6, 4.25e6, 8.5e6, 17e6, 42e6, 60e6, 80e6, 106e6, 141e6, 188e6, 250e6]
JEWELS = [30, 40, 50, 60, 70, 80, 90, 100, 110, 120, 130, 135, 140, 145, 150]


class Player:
    """One player with everything he owns, as expected values."""

    def __init__(self, tables):
        self.t, self.o = tables, tables.option
        self.stage = self.best = self.run = 1
        self.level, self.exp = 1, 0.0
        self.gold, self.gems, self.stones, self.scrolls, self.points = 1000.0, 1000.0, 0.0, 0.0, 0.0
        self.trained = [0.0, 0.0]                      # gold put into attack and health since the rebirth
        self.units, self.eq_level = 0.0, 1             # merged pieces a kind, mean level of the worn ones
        self.ability = 1
        self.relics, self.relic_level, self.relic_grade = [0] * 5, [1] * 5, 1
        self.cards = self.mates = self.skins = self.titles = self.smithy = 0.0
        self.vip, self.vip_points = 0, 0.0
        self.kills = 0.0
        self.now = 0.0                                 # seconds of life
        self.rebirths, self.next_rebirth, self.charges = 0, 0.0, self.o["RUSH_MAX_CNT"]
        self.income, self.largest = {}, {}
        self.forces = {}                               # power figure when a stage was first reached
        self.refresh()

    # ---- strength

    def refresh(self):
        s = dict(attack_damage_per=0, hp_per=0, critical_rate=1, critical_power=125, ability_damage=0, attack_speed=30,
                 stage_gold_add_per=0, boss_fast_kill_jump=0, offline_add_speed=0, rebirth_add_stone_per=0,
                 rebirth_start_stage_per=0, rush_add_cnt=0, rush_add_stage=0, ad_remove=0)
        part = {}

        def add(source, key, value):
            s[key] = s.get(key, 0) + value
            if key == "attack_damage_per":
                part[source] = part.get(source, 0) + value

        if self.best >= self.o["SEASONPASS_OPEN_STAGE"]:
            for _, row in VIP[:self.vip + 1]:
                for k, v in row.items():
                    add("vip", k, v)
        # equipment: the grade follows from the merged pieces
        u, gi = max(self.units, 1), 0
        while gi < 5 and u >= EQ_UNITS[gi + 1]:
            gi += 1
        f = min(1, math.log(u / EQ_UNITS[gi]) / math.log(EQ_UNITS[gi + 1] / EQ_UNITS[gi]))
        self.grade = gi + 1 + f

        def eq(table):
            a, b = table[gi], table[gi + 1]
            return a * (b / a) ** f if a > 0 else b * f

        lv = 1 + LEVEL_GAIN * (self.eq_level - 1)
        pieces = min(1.0, self.units)
        gear_attack, gear_hp = eq(EQ_ATTACK) * lv * (1 + pieces), eq(EQ_HP) * lv * 2 * pieces
        self.defense = eq(EQ_DEFENSE) * lv * 2 * pieces
        add("equipment", "attack_damage_per", eq(EQ_PERCENT) * pieces)
        add("equipment", "critical_rate", eq(EQ_CRIT) * pieces)
        add("equipment", "critical_power", eq(EQ_POWER) * pieces)
        add("equipment", "attack_speed", eq(EQ_SPEED) * pieces)
        add("equipment", "ability_damage", eq(EQ_ABILITY) * pieces)
        for need, (k, v) in enumerate(SET_BUFF, 2):
            if self.grade >= need:
                add("set", k, v)
        # mastery: a point a level, tier by tier as they open
        m, points = {}, self.level - 1
        for tier, nodes in enumerate(MASTERY, 1):
            if self.level >= self.o["ELITE_UNLOCK_LV_%d" % tier]:
                for node, value, up in nodes:
                    n = min(5, points)
                    points -= n
                    m[node] = value + up * (n - 1) if n else 0
        for node, key, unit in [(100, "attack_damage_per", .01), (301, "attack_damage_per", .01), (105, "hp_per", .01),
                                (101, "attack_speed", 1), (300, "attack_speed", 10), (102, "critical_rate", 1),
                                (103, "critical_power", 1), (200, "ability_damage", 1), (106, "stage_gold_add_per", 1),
                                (405, "offline_add_speed", 1), (406, "rebirth_start_stage_per", 1),
                                (400, "rush_add_stage", 1), (401, "rush_add_cnt", 1)]:
            add("mastery", key, m.get(node, 0) * unit)
        # relics
        for g, (_, _, _, worth, dmg, life) in enumerate(RELIC):
            have = self.relics[g] / RELIC[g][0]
            w = worth / 100 * (1 + RELIC_LEVEL_GAIN * (self.relic_level[g] - 1)) * have
            add("relics", "attack_damage_per", w * dmg)
            add("relics", "hp_per", w * life * RELIC_HEALTH)
            add("relics", "rebirth_add_stone_per", 4 * have)
            add("relics", "stage_gold_add_per", 12 * have)
            add("relics", "offline_add_speed", 2 * have)
            add("relics", "rebirth_start_stage_per", 4 * have)
        add("cards", "attack_damage_per", curve(CARD, self.cards))
        add("skins", "attack_damage_per", SKIN_PERCENT * self.skins)
        add("titles", "attack_damage_per", TITLE_PERCENT * self.titles)
        add("smithy", "attack_damage_per", SMITHY_PERCENT * self.smithy / SMITHY_STONES)
        add("proficiency", "attack_damage_per", .08 * min(6, int(math.sqrt(self.kills / 50) / 5)))
        self.s, self.part = s, part
        tr = 1 - .01 * (m.get(107, 0) + 30 * self.relics[2] / RELIC[2][0])     # price factor of training
        self.train = [(-1 + math.sqrt(1 + g / tr / 6.25)) / 2 if g else 0 for g in self.trained]
        self.flat = dict(base=50, training=self.train[0], equipment=gear_attack)
        crit = min(1, s["critical_rate"] / 100)
        self.hit = sum(self.flat.values()) * (1 + s["attack_damage_per"]) * (1 - crit + crit * s["critical_power"] / 100)
        self.mate = 1 + curve(MATE, self.mates)
        self.hit *= self.mate * (1 + m.get(305, 0) / 100)
        self.speed = s["attack_speed"] / 100 + .6
        known = min(4, 1 + int(self.kills / 25) if self.kills < 50 else 3 + int(self.kills / 110))
        self.ability_s = sum((d + u * (self.ability - 1)) / 100 * h / c for d, u, c, h in ABILITY[:known]) \
            * (1 + s["ability_damage"] / 100) * (1 + m.get(203, 0) / 100) * .8
        self.casts = sum(1 / c for _, _, c, _ in ABILITY[:known])
        self.dps = self.hit * (self.speed * .9 + self.ability_s)
        self.hp_flat = dict(base=1000, training=self.train[1] * 10, equipment=gear_hp)
        self.hp = sum(self.hp_flat.values()) * (1 + s["hp_per"])
        self.game_speed = 1.0
        if s["ad_remove"]:
            self.game_speed = [v for k, v in SPEED if self.kills >= k][-1]

    def force(self):
        """The power figure of the top bar."""
        s, c = self.s, self.s["critical_rate"] / 100
        life = sum(self.hp_flat.values()) * (1 + s["hp_per"]) * (self.defense + 2250) / 2250 / 10
        blow = sum(self.flat.values()) * (1 - c + c * (1 + s["critical_power"] / 100))
        return 2 * int(life + blow * (1 + s["attack_damage_per"]) * (s["attack_speed"] + 300) / 300
                       * (1 + s["ability_damage"] / 100))

    def lasting(self):
        """Strength that no rebirth takes away."""
        flat = sum(self.flat.values())
        return self.dps * (flat - self.flat["training"]) / flat

    def seen(self, what, value):
        self.largest[what] = max(self.largest.get(what, 0), value)

    # ---- income

    def earn(self, what, source, amount):
        setattr(self, what, getattr(self, what) + amount)
        key = (what, source)
        self.income[key] = self.income.get(key, 0) + amount

    def gold_of(self, stage):
        return (100 + stage // 5) * (1 + self.s["stage_gold_add_per"] / 100)

    def gain_exp(self, amount):
        self.exp += amount
        while self.level < self.o["MAX_ROLE_LEVEL"] and self.exp >= need_exp(self.level, self.o):
            self.exp -= need_exp(self.level, self.o)
            self.level += 1
            self.earn("gems", "levels", min(25 * self.level, 100))

    def advance(self, to):
        """Moves the hero on; new ground pays segment rewards and card points."""
        to = min(to, self.t.last)
        if to > self.run:
            self.cards += (to // 100 - self.run // 100) * 2.0
            self.run = to
        if to > self.best:
            self.forces[to] = self.force()
            for r in self.t.segment:
                if self.best <= r["wave"] < to or (to == self.t.last and r["wave"] == to and self.best < to):
                    for i in "1234":
                        kind, n = r["reward_" + i], r["reward_%s_cnt" % i]
                        if kind > 1000:
                            self.mates += 3 * n
                        elif n:
                            self.earn({2: "gems", 1: "stones", 9: "scrolls", 10: "points"}[kind], "world map", n)
            self.best = to
        self.stage = to

    def offline(self, seconds):
        if self.best < 30 or seconds < 120:
            return
        per = max(8, self.o["OFFLINE_STAGE_CLEAR_SEC"] - self.s["offline_add_speed"])
        n = int(min(seconds, 28800) / per)
        bonus = self.o["OFFLINE_BONUS_PER"] / 100 if self.s["ad_remove"] else 1
        after = min(self.stage + n, self.best)
        gold = exp = points = 0
        for a in range(self.stage, after):
            c = monsters(a)
            gold += self.gold_of(a) * c
            if a % 5 == 0:
                exp, points = exp + self.o["BOSS_EXP"], points + 10
            else:
                exp += self.o["MONSTER_EXP"] * c
        rest = n - (after - self.stage)
        c = monsters(after)
        gold += rest * c * self.gold_of(after)
        exp += rest * c * self.o["MONSTER_EXP"]
        self.earn("gold", "offline", gold * bonus)
        self.seen("experience of one absence, 31 bits", exp)
        self.earn("points", "offline", points * bonus)
        self.gain_exp(exp)
        self.advance(after)

    def rush(self):
        before = self.gold
        while self.rebirths and self.charges >= 1 and self.stage < self.best:
            self.charges -= 1
            to = min(self.best, self.stage + self.o["RUSH_STAGE"] + int(self.s["rush_add_stage"]))
            for a in range(self.stage, to):
                boss = a % 5 == 0
                self.earn("gold", "rush", self.gold_of(a) * (10 if boss else monsters(a)))
                self.points += 10 * boss
                self.gain_exp(self.o["BOSS_EXP"] if boss else monsters(a) * self.o["MONSTER_EXP"])
            self.advance(to)
        self.seen("gold of one rush, 31 bits", self.gold - before)

    # ---- spending

    def spend(self):
        self.trained[0] += self.gold * .65
        self.trained[1] += self.gold * .35
        self.seen("damage of one ability, 63 bits", self.hit * 20)
        self.seen("gold held, 63 bits", self.gold)
        self.gold = 0.0
        # gems: mostly equipment, then mate boxes, then a costume part now and then
        if self.best >= self.o["MIN_STAGE_SHOP_OPEN"]:
            g, self.gems = self.gems, 0.0
            self.draw(g * .65 / DRAW_PRICE)
            self.mates += g * .2 / BOX_PRICE * 3
            self.skins = min(60, self.skins + g * .15 / SKIN_PRICE)
        # equipment levels: six worn pieces (and the second weapon) evenly
        cap = curve([(i + 1, self.o["GRADE_%d_EQUIPMENT_MAX_LEVEL" % (i + 1)]) for i in range(6)]
                    + [(7, self.o["GRADE_6_EQUIPMENT_MAX_LEVEL"] + 4 * self.o["TRANSCENDENCE_LEVEL_UP"])], self.grade)
        while self.eq_level < cap and self.scrolls >= 7 * equipment_cost(self.eq_level):
            self.scrolls -= 7 * equipment_cost(self.eq_level)
            self.eq_level += 1
        if self.grade >= 7 and self.eq_level >= cap and self.smithy < SMITHY_STONES:
            self.smithy, self.scrolls = self.smithy + self.scrolls, 0.0
        # eight abilities of two weapons
        while self.ability < 50 and self.points >= 8 * ability_cost(self.ability):
            self.points -= 8 * ability_cost(self.ability)
            self.ability += 1
        # relics: draw first, then level the cheapest
        while True:
            g = self.relic_grade - 1
            if self.relics[g] < RELIC[g][0]:
                cost, what = relic_draw_cost(sum(self.relics)), "draw"
            elif g < 4 and (g < 3 or self.best >= self.o["RELIC_GRADE_5_NEED_STAGE"]):
                cost, what = self.o["RELICS_UPGRADE_%d" % (g + 1)], "grade"
            else:
                cost, what = 1e18, ""
            level = [(self.relic_level[i] * RELIC[i][1] * self.relics[i] / (RELIC[i][3] * RELIC[i][4]), i)
                     for i in range(5) if self.relics[i] == RELIC[i][0] and self.relic_level[i] < RELIC[i][2]]
            if level:
                i = min(level)[1]
                price = self.relic_level[i] * RELIC[i][1] * self.relics[i]
                if price < cost * 2 or what == "":
                    if self.stones < price:
                        break
                    self.stones -= price
                    self.relic_level[i] += 1
                    continue
            if self.stones < cost:
                break
            self.stones -= cost
            if what == "draw":
                self.relics[g] += 1
            else:
                self.relic_grade += 1
        self.refresh()

    def draw(self, n):
        lim = [self.o["SHOP_EQ_PER_GRADE_%d" % g] for g in (5, 4, 3, 2)]
        odds = [lim[0], lim[1] - lim[0], lim[2] - lim[1], lim[3] - lim[2], 1000 - lim[3]]
        self.units += n / 9 * sum(p / 1000 * u for p, u in zip(odds, [256, 64, 16, 4, 1]))

    # ---- a day's duties

    def dungeons(self, share, limit):
        """Three entries a day each, `share` of them now, as far as `limit` seconds reach; returns the seconds."""
        self.left = limit

        def entries(name, seconds, sweep):
            if self.level < self.o[name + "_DUNGEON_UNLOCK_LEVEL"]:
                return 0
            if self.vip >= sweep:
                return 3 * share
            n = min(3 * share, self.left / seconds)
            self.left -= n * seconds
            return n

        def highest(table, damage):
            return max([i for i, h in enumerate(table) if damage > h], default=-1)

        self.earn("gems", "jewel dungeon", entries("JEWEL", 65, 2) * JEWELS[max(0, highest(STONE_HP, self.dps * 1.2))])
        k = highest(DUNGEON_HP, self.dps * 50) + 1
        if k:
            a, b = self.o["DUNGEON_EQ_GRADE_A_PER_%d" % k] / 100, self.o["DUNGEON_EQ_GRADE_B_PER_%d" % k] / 100
            self.units += entries("EQUIPMENT", 40, 3) * self.o["DUNGEON_EQ_REWARD_CNT_%d" % k] * (
                a * 16 + (b - a) * 4 + 1 - b) / 9
        self.eq_dungeon = k
        floor, steps = 0, [(9, 40), (19, 60), (29, 90), (69, 120), (999, 200)]
        while self.dps * 2 > self.t.monster((floor + 1) * next(m for end, m in steps if floor < end))[0]:
            floor += 1
        self.floor = floor
        self.earn("scrolls", "relic dungeon", entries("SCROLL", 75, 4) * (5 * floor + 5) * (1 + self.relics[2] / RELIC[2][0]))
        k = highest(STONE_HP, self.dps * 3) + 1
        self.earn("gold", "gold dungeon", entries("GOLD", 40, 1) * min(30000 * k, 15000 + 10000 * k)
                  * (1 + 3 * self.relics[1] / RELIC[1][0]))
        return limit - self.left

    def daily(self, share):
        for k, (gems, opens) in GEMS_A_DAY.items():
            if self.best >= opens:
                self.earn("gems", k, gems * share)
        if self.rebirths:
            self.earn("scrolls", "pass and gifts", 150 * share)
            self.earn("stones", "tasks", 40 * share)
        if self.best >= self.o["MIN_STAGE_SHOP_OPEN"]:
            self.draw(share)                           # the free draw
        if self.best >= self.o["BIWEEKLY_EVENT_UNLOCK_STAGE"]:
            self.units += EVENT_PIECES / 9 * share     # of each of the nine kinds
            self.mates += EVENT_MATES * share
        if self.best >= self.o["MIN_STAGE_PET_OPEN"]:
            self.mates += 4 * share                    # expeditions, gifts and pass
        if self.best >= self.o["SEASONPASS_OPEN_STAGE"]:
            self.vip_points += VIP_POINTS_A_DAY * share
            while self.vip < len(VIP) - 1 and self.vip_points >= VIP[self.vip][0]:
                self.vip_points -= VIP[self.vip][0]
                self.vip += 1
        if self.best >= self.o["UNLOCK_DUNGEON_MASTER_STAGE"]:
            n = sum(1 for k in range(1, 16) if self.dps * self.o["MASTER_BOSS_TIMER"] * .7 >
                    self.t.monster(self.o["REF_HP_MASTER_STAGE_%d" % k])[0] * self.o["middle_boss_hp_weight"])
            self.titles = max(self.titles, min(4 * n, self.titles + 2 * share))

    # ---- the fight

    def fight(self):
        """One stage. Returns (seconds, won, killing time of the boss or None)."""
        o, s = self.o, self.stage
        hp, atk = self.t.monster(s)
        v = self.game_speed
        boss = (s >= o["FIRST_BOSS_OPEN_STAGE"] and s % 5 == 0) or (s in self.t.boss and s >= self.best)
        if boss:
            seg = self.t.boss.get(s)
            if seg and s >= self.best:
                hp, atk = seg["hp"], seg["atk"]
            else:
                hp, atk = hp * o["middle_boss_hp_weight"], atk * o["middle_boss_atk_weight"] // 10
            t = hp / self.dps + .5
            hurt = max(1, atk - self.defense) * .5
            alive = self.hp / max(1e-9, hurt - self.regen())
            if t > 30 or (hurt > self.regen() and alive < t):
                return min(30, alive if hurt > self.regen() else 30) / v + 5, False, None
            return (2 + t) / v + (7 if v < 1.3 else 5.5), True, t
        n = monsters(s)
        per_hit = min(1.0, self.hit / hp)
        kills = self.speed * per_hit / (1 + .25 * self.speed * per_hit) + self.casts * 3 * min(
            1.0, self.ability_s / max(self.casts, .01) * self.hit / hp)
        t = 2.5 + n / kills
        hurt = 3 * .5 * max(1, atk - self.defense) * min(1, 2 / kills + .3)
        if (hurt - self.regen()) * t > self.hp:
            return self.hp / (hurt - self.regen()) / v + 5, False, None
        self.kills += n
        self.earn("gold", "fights", n * self.gold_of(s))
        self.gain_exp(n * o["MONSTER_EXP"])
        return t / v + .5 + 4.5 / v, True, None

    def regen(self):
        return 5 + self.hp * .004

    def rebirth(self):
        self.earn("stones", "rebirth", rebirth_stones(self.run) * (1 + self.s["rebirth_add_stone_per"] / 100))
        self.rebirths += 1
        self.next_rebirth = self.now + self.o["RETURN_WAIT_TIME"]
        self.trained, self.gold = [0.0, 0.0], 0.0
        share = int(self.s["rebirth_start_stage_per"]) / 100
        self.run = self.stage = min(self.best, 1 + int(share * self.run))

    def visit(self, seconds, share, away):
        """Comes back, collects, spends, fights for `seconds`; `away` is the time until the next visit."""
        self.spend()
        left = seconds - 15 - self.dungeons(share, seconds * .35)
        self.daily(share)
        self.spend()
        self.rush()
        self.spend()
        stuck, since = 0, 0.0
        while left > 0:
            t, won, quick = self.fight()
            left, since = left - t, since + t
            self.now += t
            if won:
                step = 1
                if quick is not None:
                    self.earn("gold", "fights", 10 * self.gold_of(self.stage))
                    self.kills += 1
                    self.earn("points", "fights", 10)
                    self.gain_exp(self.o["BOSS_EXP"])
                    if quick < self.s["boss_fast_kill_jump"]:
                        step = 5
                self.advance(min(self.stage + step, self.best + (6 if step == 5 else 1)))
                if not self.rebirths and self.run > self.o["MIN_STAGE_FOR_RETURINING"] + 5:
                    self.rebirth()                     # the guide asks for the first one
                    self.spend()
                    self.rush()
                if self.stage >= self.best:
                    stuck = max(0, stuck - 1)
            else:
                stuck += 1
                if self.stage > self.o["NOT_STAGE_DOWN_LIMIT"]:
                    self.stage = max(self.o["NOT_STAGE_DOWN_LIMIT"], self.stage - self.o["DEATH_DOWN_STAGE_CNT"])
                if stuck >= 4 and self.may_return() and left > 90:
                    self.rebirth()
                    stuck = 0
                    self.spend()
                    self.rush()
                since = 99
            if since > 30:
                self.spend()
                since = 0
        # leave reborn when the way back is short enough, or after days without getting on
        if self.may_return() and (self.way_back() <= self.reach(away) or self.now - self.next_rebirth > 4 * 86400):
            self.rebirth()
            self.spend()

    def way_back(self):
        return self.run * (1 - self.s["rebirth_start_stage_per"] / 100)

    def reach(self, away):
        """Stages that absence, rush and a few minutes of quick bosses bring back."""
        per = max(8, self.o["OFFLINE_STAGE_CLEAR_SEC"] - self.s["offline_add_speed"])
        return min(away, 28800) / per + self.charges * (self.o["RUSH_STAGE"] + self.s["rush_add_stage"]) + 150

    def may_return(self):
        return self.run >= self.o["MIN_STAGE_FOR_RETURINING"] and self.now >= self.next_rebirth


# ---------------------------------------------------------------- 3. two players and the goals

REGULAR = [(0, 600), (4, 600), (9, 600), (14, 600)]     # hours after waking, seconds
CASUAL = [(0, 300), (12, 300)]


def live(visits, days, each_day=lambda d, p: None):
    p = Player(Tables())
    for day in range(days):
        for i, (hour, seconds) in enumerate(visits):
            start = day * 86400 + hour * 3600
            if p.now < start:
                p.offline(start - p.now)
                p.charges = min(p.o["RUSH_MAX_CNT"] + p.s["rush_add_cnt"], p.charges + (start - p.now) / p.o["RUSH_COOL_TIME"])
                p.now = start
                if i == 0 and day:
                    each_day(day, p)
            nxt = (day * 24 + (visits[i + 1][0] if i + 1 < len(visits) else 24 + visits[0][0])) * 3600
            p.visit(seconds, seconds / sum(v[1] for v in visits), nxt - start - seconds)
    return p


DAYS = [7, 14, 30, 60, 90, 180, 365, 540, 730]
YEARS = 3


def play(visits):
    """Three years of one player: a row for each day, and the day each stage was reached."""
    rows, best = {}, [0]

    def each(day, p):
        rows[day] = dict(best=p.best, level=p.level, dps=p.dps, hp=p.hp, lasting=p.lasting(), grade=p.grade, vip=p.vip,
                         part=dict(p.part), flat=dict(p.flat), hp_flat=dict(p.hp_flat), s=dict(p.s), mate=p.mate,
                         speed=p.speed, ability=p.ability_s, income=dict(p.income), defense=p.defense,
                         eq_level=p.eq_level, eq_dungeon=p.eq_dungeon, floor=p.floor, relics=sum(p.relics),
                         rebirths=p.rebirths, able=p.ability)
        best.append(p.best)

    return live(visits, YEARS * 365 + 1, each), rows, best


def day_of(best, stage):
    return next((d for d, s in enumerate(best) if s >= stage), None)


def detail(rows):
    """Where strength and income come from on some days."""
    for d in (1, 7, 30, 90, 365):
        r = rows[d]
        print("day", d, {k: (round(v, 2) if isinstance(v, float) else v) for k, v in r.items() if k not in ("income", "s")})
        print("   ", {k: round(v, 1) for k, v in r["s"].items() if v})
        before = rows.get(d - 1, dict(income={}))["income"] if d > 1 else {}
        print("   ", {"%s from %s" % k: round(v - before.get(k, 0)) for k, v in sorted(r["income"].items())
                      if v - before.get(k, 0) >= 1})


def main():
    (p, rows, best), (q, slow, behind) = play(REGULAR), play(CASUAL)
    if "--detail" in sys.argv:
        detail(rows)
        print("power at stage:", {stage: max(f for at, f in p.forces.items() if at <= stage) for stage in
                                  (10, 20, 30, 60, 100, 200, 300, 500, 1000, 1500, 2500, 4000, 6000, 8000, 10000, 12000)})
        return 0
    print("after day  | " + "".join("%7d" % d for d in DAYS))
    for name, r in (("40 min/day", rows), ("10 min/day", slow)):
        print("%s | " % name + "".join("%7d" % r[d]["best"] for d in DAYS) + "  stage")
        print("           | " + "".join("%7d" % r[d]["level"] for d in DAYS) + "  hero level")
    print("rebirths in 90 days:", rows[90]["rebirths"])

    t = p.t
    join = [max(a[i] / b[i] for a, b in [(t.monster(TABLE_END + 1), t.monster(TABLE_END)),
                                         (t.monster(TABLE_END), t.monster(TABLE_END - 1))]) for i in (0, 1)]
    rises = all(a["lasting"] > b["lasting"] for a, b in zip([rows[d] for d in range(2, YEARS * 365 + 1)],
                                                            [rows[d] for d in range(1, YEARS * 365)]))
    limits = {k: v / 2 ** int(k.split(", ")[1][:2]) for k, v in list(p.largest.items())}
    end = day_of(best, t.last)
    goals = []
    for day, stage in ((30, 2500), (90, 5000)):
        goals.append(("stage %d after day %d" % (stage, day), stage <= rows[day]["best"] <= stage * 1.25, rows[day]["best"]))
        other = day_of(behind, stage)
        goals.append(("   the rare player at most three times as slow", other is not None and other <= 3 * day, "day %s" % other))
    goals += [
        ("last map after more than a year", end is not None and end > 365, "day %s" % end),
        ("stronger on every day of three years", rises, ""),
        ("no step where the wave table ends", max(join) < 1.01, "health x %.4f, attack x %.4f" % tuple(join)),
        ("no number near its limit in three years", max(limits.values()) < .5,
         "nearest: " + max(limits, key=limits.get) + ", %.0f %%" % (100 * max(limits.values())))]
    for text, good, value in goals:
        print("%-6s %-50s %s" % ("ok" if good else "MISSED", text, value))
    return 0 if all(g for _, g, _ in goals) else 1


if __name__ == "__main__":
    sys.exit(main())
