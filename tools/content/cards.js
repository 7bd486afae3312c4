// Monster cards: spec_monster_card, sixty kinds in five grades of three stars each, and spec_monster_card_option, which
// holds their packs, slots, synergies and prizes.
const {write} = require('./shared/tables');
const {round, steps} = require('./shared/curves');
const {MAP_END} = require('./shared/map');

const WEAPONS = ['sword', 'bow', 'dagger', 'staff'];
const [SWORD, BOW, DAGGER, STAFF] = WEAPONS;

// What a card adds besides attack, for each whole of attack (1 is 100 %): all are of like worth.
const SIDES = {
    hp: ['hp_per', 0.4],
    healing: ['hp_recover_rate_per', 1],
    armour: ['defense_per', 0.2],
    crit: ['critical_power', 50],
    luck: ['critical_rate', 5],
    ability: ['ability_damage', 50],
    gold: ['stage_gold_add_per', 100],
    hunt: ['normal_monster_damage_per', 50],
    boss: ['boss_monster_damage_per', 30],
};

// Leaders add a third thing while they lead. Those who rule a land count as more cards of it, the masters help their
// class; training is written as a factor that grows with every step.
const LEADS = {
    attack: (step) => ['training_damage_per', round(1.1 + 0.03 * step, 2)],
    health: (step) => ['training_hp_per', round(1.1 + 0.03 * step, 2)],
    recovery: (step) => ['training_hp_spd_per', round(1.1 + 0.03 * step, 2)],
    blood: (step) => ['mate_blood', round(1 + 0.2 * step, 1)],
    effects: (step) => ['buff_cnt_damage_per', round(1 + 0.25 * step, 2)],
    land: (step, land) => [`bonus_synergy_area_${land}`, step < 9 ? 1 : 2],
    weapon: (step, land, weapon) => [`${weapon}_ability_damage_increase`, 5 + 2 * step],
};

// In the order of their pictures: the land, the weapon, what comes second, and what a leader does. A card learns its
// land at grade B, and at grade S it goes with the next weapon, too.
// clang-format off
const KINDS = [
    // Hopper, Bristle, Cap, Flapper, Rattle
    [3, SWORD, 'hp'], [5, BOW, 'gold'], [4, DAGGER, 'crit'],
    [3, BOW, 'armour'], [2, DAGGER, 'hp'], [7, SWORD, 'hunt'],
    [2, STAFF, 'healing'], [4, SWORD, 'ability'], [3, STAFF, 'hp'],
    [4, BOW, 'luck'], [2, SWORD, 'hunt'], [4, STAFF, 'crit'],
    [3, DAGGER, 'hunt'], [6, STAFF, 'boss'], [4, BOW, 'healing'],
    // Pinch, Shell, Idol, Imp, Drift
    [5, SWORD, 'crit'], [5, DAGGER, 'armour'], [6, SWORD, 'gold'],
    [2, BOW, 'armour'], [3, SWORD, 'gold'], [2, STAFF, 'crit'],
    [7, STAFF, 'armour'], [7, BOW, 'hp'], [7, DAGGER, 'ability'],
    [6, DAGGER, 'luck'], [6, BOW, 'ability'], [6, STAFF, 'hunt'],
    [5, STAFF, 'ability'], [5, BOW, 'luck'], [7, STAFF, 'healing'],
    // the big ones of the same ten
    [3, SWORD, 'hp', 'attack'], [2, BOW, 'armour', 'health'], [2, STAFF, 'healing', 'recovery'],
    [4, DAGGER, 'luck', 'attack'], [6, SWORD, 'boss', 'health'], [5, DAGGER, 'crit', 'blood'],
    [3, BOW, 'gold', 'attack'], [7, SWORD, 'armour', 'health'], [6, DAGGER, 'ability', 'effects'],
    [5, STAFF, 'luck', 'attack'],
    // rulers of the seven lands; there are no cards of the first, so its ruler has moved to the third
    [3, DAGGER, 'boss', 'attack'], [2, SWORD, 'hp', 'land'], [3, STAFF, 'crit', 'land'], [4, SWORD, 'armour', 'land'],
    [5, BOW, 'ability', 'land'], [6, STAFF, 'boss', 'land'], [7, DAGGER, 'healing', 'land'],
    // the four masters
    [2, SWORD, 'ability', 'weapon'], [3, BOW, 'hp', 'weapon'], [7, DAGGER, 'luck', 'weapon'],
    [4, STAFF, 'boss', 'weapon'],
    // the bees, the hive, the chick, the kid and the money bag
    [2, BOW, 'hunt'], [6, BOW, 'crit'], [7, BOW, 'luck'], [6, DAGGER, 'ability'], [7, SWORD, 'armour'],
    [2, DAGGER, 'gold'], [5, SWORD, 'healing'], [4, STAFF, 'hunt'], [5, DAGGER, 'gold'],
];
// clang-format on

const ATTACK = [0.01, 0.02, 0.04, 0.08, 0.15];  // by grade
const STARS = [1, 1.3, 1.6];                    // three stars stay below one of the next grade

const cards = [];
KINDS.forEach(([land, weapon, side, leads], k) => {
    for (let step = 0; step < ATTACK.length * STARS.length; ++step) {
        const grade = Math.floor(step / STARS.length) + 1;
        const star = (step % STARS.length) + 1;
        const attack = ATTACK[grade - 1] * STARS[star - 1];
        const [sideStat, share] = SIDES[side];
        const [leaderStat, leaderValue] = leads ? LEADS[leads](step, land, weapon) : ['', 0];
        cards.push({
            id: cards.length + 1,
            monster_type: k + 1,
            grade,
            star,
            master: leads ? 1 : 0,
            synergy_1: weapon,
            synergy_2: grade >= 2 ? `area_${land}` : '',
            synergy_3: grade >= 4 ? WEAPONS[(WEAPONS.indexOf(weapon) + 1) % WEAPONS.length] : '',
            stat_key_1: 'attack_damage_per',
            stat_key_2: sideStat,
            stat_key_3: leaderStat,
            stat_value_1: round(attack, 3),
            stat_value_2: round(attack * share, 4),
            stat_value_3: leaderValue,
        });
    }
});
write('spec_monster_card', cards);

const options = [];
const list = (key, rows) => rows.forEach(([index, ...values]) => {
    const row = {id: options.length + 1, key, index};
    for (const n of [1, 2, 3, 4, 5]) row[`val_${n}`] = values[n - 1] ?? '';
    options.push(row);
});

// Chances of one, two and three stars; then those of the grades C to SS in each pack, in tenths of a per cent.
list('monster_star_probabilty', [[1, 1, 90], [1, 2, 9], [1, 3, 1]]);
const GRADES = [[620, 280, 80, 18, 2], [450, 330, 160, 50, 10], [0, 450, 350, 160, 40]];
list(
    'monster_pack_probabilty',
    GRADES.flatMap((weights, pack) => weights.map((weight, g) => [pack + 1, g + 1, weight])));

// Tickets for a card, a count that nobody reads, mileage for a card, and the chances.
const PACKS = [[10, 1], [20, 2], [60, 6]];
list('monster_pack', PACKS.map(([price, mileage], i) => [i + 1, `card_point_${i + 1}`, price, 1, mileage, i + 1]));

// Whether it leads, the stage that opens it, and the gems that open it sooner.
list('monster_card_slot', [
    [1, 1, 1, 0], [2, 0, 320, 300], [3, 0, 370, 500], [4, 0, 390, 700], [5, 1, 760, 1000], [6, 0, 860, 1500],
    [7, 0, 1500, 2000], [8, 0, 2500, 3000]
]);

// Twenty levels of mileage: gems, and every fourth a card of grade A, S or SS. The last level pays again and again.
const CARDS = [[3, 70], [4, 25], [5, 5]];
list('monster_card_milage_reward', Array.from({length: 20}, (_, i) => i + 1).flatMap((level) => {
    const need = 20 * level;
    if (level % 4) return [[level, need, 'gem', 0, 30 + 5 * level, 1]];
    return CARDS.map(([grade, weight]) => [level, need, 'monster_card_grade', grade, 1, weight]);
}));

// Stages that pay tickets: yellow, blue and pink ones. The first one opens the cards, the last one repeats every hundred
// stages for ever. A rebirth wakes the hero ever further up, and his way back of the first night is some thousand stages:
// wherever that lies, it brings forty blue and forty pink ones.
const TICKETS = [
    [200, 400, 600, 800, ...steps(1000, MAP_END, 100)], [300, 700, ...steps(1200, MAP_END, 500)],
    [500, 900, ...steps(1400, MAP_END, 500)]
];
const ticketRows = TICKETS.flatMap(
    (stages, i) => stages.map((stage) => [stage, `card_point_${i + 1}`, stage === TICKETS[0][0] ? 40 : 20]));
list('card_point_stage_reward', ticketRows.sort(([stage], [other]) => stage - other));

// Synergies, in an order that code counts on: two, four, six and eight cards of a weapon wake the card twins of its
// abilities; two and four cards of a land help by this much. In the second land monsters give up at the blow that finds
// them so weak: usual ones take five to fifteen, of which a fifth of their health saves one in ten.
list(
    'synergy',
    WEAPONS.flatMap((weapon, w) => [2, 4, 6, 8].map((count, i) => [0, weapon, count, '', 17 + 4 * w + i, 0])));
const LANDS = {
    2: [[10, 0], [20, 0]],
    3: [[3, 1.5], [6, 2]],
    4: [[3, 0], [6, 0]],
    5: [[3, 0], [6, 0]],
    6: [[3, 0], [6, 0]],
    7: [[1, 0], [2, 0]]
};
list(
    'synergy',
    Object.entries(LANDS).flatMap(
        ([land, levels]) => levels.map(
            ([value, second], i) => [0, `area_${land}`, [2, 4][i], `synergy_effect_area_${land}`, value, second])));
write('spec_monster_card_option', options);
