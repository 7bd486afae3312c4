// What shows how far a hero has come: spec_title, earned in the master dungeon, and spec_skin, the costumes.
const {write} = require('./shared/tables');

const CLASSES = ['sword', 'bow', 'dagger', 'staff'];

// A floor is recommended to who would win there at the second try at the latest, as measured: with a master training
// counts for nothing, and only one of the two weapons, which are a good part of the power that the top bar shows.
const ADVISED_POWER = [
    7500, 37500, 100000, 200000, 350000, 525000, 700000, 900000, 1.25e6, 2e6, 3.5e6, 9.5e6, 2.05e7, 3.75e7, 1.3e8
];
const ABILITY_LEVELS = [12, 18, 25, 32, 38, 42, 46, 50, 50, 50, 52, 55, 60, 65, 70];
// Of the first and of the eighth floor, by class. No other title gives these; MAX_ROLE_LEVEL counts on the three points.
const FIRST = [
    ['rebirth_add_stage', 20], ['rush_cooltime', 300], ['offline_ad_add_reward_per', 10], ['ability_point_add_cnt', 2]
];
const EIGHTH = [
    ['ability_critical_damage', 25], ['ability_critical_per', 4], ['skin_cnt_damage_per', 1], ['elite_add_point', 3]
];
// One title for each class and floor. Some help beside the fight or help the abilities; the others each ask for
// something.
const bonusesOf = (c) => {
    const own = CLASSES[c];
    const bySkill = (step, value) => [`${own}_ability_damage_by_${CLASSES[(c + step) % 4]}_level`, value];
    const ofTwin = (number) => [`critical_damage_per_ability_${16 + c * 4 + number}`, 25];
    return {
        1: FIRST[c],
        2: bySkill(2, 1),
        3: [`attack_damage_per_on_equip_${own}`, 3],
        4: [`${own}_ability_cooltime_reduce`, 5],
        5: bySkill(3, 1),
        6: [`attack_damage_per_by_${own}_level`, 0.0015],
        7: ofTwin(1),
        8: EIGHTH[c],
        9: [`critical_damage_per_on_equip_${own}`, 20],
        10: ofTwin(2),
        11: ofTwin(3),
        12: bySkill(1, 2),
        13: c % 2 ? ['rebirth_start_stage_per', 12] : ['attack_damage_per', 0.24],  // his way back is longest by then
        14: ofTwin(4),
        15: [`attack_damage_per_all_ability_cooltime_${own}`, 8],
    };
};
write('spec_title', CLASSES.flatMap((weaponClass, c) => ABILITY_LEVELS.map((recommended_ability_level, i) => {
    const floor = i + 1;
    const [stat_key_1, stat_value_1] = bonusesOf(c)[floor];
    return {
        id: c * 15 + floor,
        key: `title_${weaponClass}_${floor}`,
        weapon_class: c + 1,
        dungeon_level: floor,
        recommended_ability_level,
        recommended_role_power: ADVISED_POWER[i],
        stat_key_1,
        stat_value_1,
    };
})));

// Five sets for each class, of a weapon, a hat and a cape. Looks come first: a gem buys less strength here than in
// draws. Each part costs half once its task is done; its numbers are those that the wardrobe counts by.
const TASKS = {
    kills: 2,
    pieces: 3,
    stage: 5,
    relics: 6,
    bosses: 8,
    rebirths: 9,
    level: 11,
    levelsWorn: 12
};
const SKILL_TASKS = [1, 4, 7, 10];  // skill with the weapon of each class
const SETS = [
    {grad: 3, attack: 0.03, price: ['gem', 800], tasks: [['skill', 5], ['kills', 3000], ['stage', 200]]},
    {grad: 3, attack: 0.03, price: ['gold', 20000000], tasks: [['skill', 10], ['pieces', 300], ['level', 50]]},
    {grad: 4, attack: 0.06, price: ['gem', 1500], tasks: [['bosses', 1500], ['relics', 40], ['stage', 1500]]},
    {grad: 4, attack: 0.06, price: ['gem', 1500], tasks: [['skill', 20], ['rebirths', 30], ['kills', 50000]]},
    {grad: 5, attack: 0.12, price: ['gem', 3000], tasks: [['stage', 4000], ['levelsWorn', 350], ['level', 130]]},
];
// What one, two and three parts of a set add: number of the ability effect and its value, 0 where it has none.
// clang-format off
const BONUSES = [
    // greatsword
    [[1, 15], [4, 2], [39, 20]],
    [[6, 20], [37, 1], [40, 25]],
    [[60, 5], [61, 30], [63, 30]],
    [[65, 70], [38, 20], [3, 1]],
    [[5, 2], [62, 0], [2, 0]],
    // bow
    [[7, 1], [16, 10], [12, 20]],
    [[11, 2], [10, 10], [9, 25]],
    [[47, 1], [46, 0], [67, 20]],
    [[14, 2], [13, 15], [68, 0]],
    [[66, 30], [43, 1], [8, 0]],
    // dagger
    [[17, 1], [19, 15], [20, 20]],
    [[74, 30], [21, 15], [22, 25]],
    [[72, 25], [24, 1], [77, 20]],
    [[52, 3], [76, 2], [23, 2]],
    [[73, 5], [25, 1], [18, 0]],
    // staff
    [[26, 15], [34, 15], [32, 20]],
    [[54, 10], [33, 1], [35, 25]],
    [[56, 10], [59, 15], [30, 20]],
    [[28, 15], [83, 25], [55, 15]],
    [[57, 20], [81, 15], [27, 1]],
];
// The dearest parts of each class also have an effect of their own, most of them for the card twins. From the last set
// backwards.
const OWN_EFFECTS = [
    [[41, 1], [64, 30], [36, 0]],
    [[44, 1], [69, 20], [42, 1], [45, 1], [70, 15], [71, 0.1], [15, 1]],
    [[49, 1], [75, 1], [50, 1], [48, 1], [51, 2], [53, 1]],
    [[80, 1.15], [78, 15], [79, 15], [82, 15], [31, 1], [58, 20], [29, 15]],
];
// clang-format on
// Greatswords lead the table: the flying swords take their look from the skin's id, and know 1 to 5.
write('spec_skin', CLASSES.flatMap((_, c) => [1, 2, 3].flatMap((part) => SETS.map((set, s) => {
    const id = (c * 3 + part - 1) * SETS.length + s + 1;
    const set_id = c * SETS.length + s + 1;
    const [task, condition_value] = set.tasks[part - 1];
    const [effect, stat_value_3] = BONUSES[set_id - 1][part - 1];
    const [ownEffect, stat_value_2] = OWN_EFFECTS[c][(SETS.length - 1 - s) * 3 + part - 1] ?? [0, 0];
    return {
        id,
        set_id,
        key: `skin_${id}`,
        type: part,
        weapon_type: c + 1,
        grad: set.grad,
        spine_skin_name: s + 1,
        discount_condition: TASKS[task] ?? SKILL_TASKS[c],
        condition_value,
        stat_key_1: 'attack_damage_per',
        stat_value_1: set.attack,
        stat_key_2: ownEffect ? `ability_${ownEffect}` : '',
        stat_value_2,
        price_type: set.price[0],
        price_value: set.price[1],
        stat_key_3: `ability_${effect}`,
        stat_3_set_id: set_id,
        stat_value_3,
        open: '',
    };
}))));
