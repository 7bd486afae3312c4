// What the hero wears and how it grows: spec_equipment, spec_transcendence and spec_smithy. Shares of attack, health
// and defence are fractions (0.05 is 5 %), all other percentages stand as they are.
const {write, options} = require('./shared/tables');
const {round} = require('./shared/curves');

const option = options();
const [HELMET, ARMOR, SHOES, NECKLACE, RING] = [2, 3, 4, 5, 6];

// Equipment: nine kinds of three series, ten rows each: C, B, A, S, SS and SSS with 0 to 4 stars.
// Values at level 1 for C, B, A, S, SS, SSS and SSS with four stars.
const CURVES = {
    attack_damage: [10, 25, 75, 260, 950, 9500, 20000],
    attack_damage_per: [0, 0.05, 0.15, 0.35, 0.8, 1.8, 4],
    hp: [200, 600, 1800, 4600, 24000, 60000, 120000],
    defense: [2, 6, 18, 50, 115, 220, 420],  // a third of the monsters' attack, never more: it is subtracted
    critical_rate: [0, 2, 4, 7, 11, 16, 24],
    critical_power: [0, 10, 25, 50, 90, 150, 260],
    ability_damage: [0, 10, 25, 50, 90, 150, 260],
    attack_speed: [0, 3, 6, 10, 16, 24, 36],
};
const LEVEL_GAIN = 0.06;  // of these three, at least 1 a level; the others do not grow with the level
const GROWING = ['attack_damage', 'hp', 'defense'];

// How much of each curve a kind carries. Weapons differ as their classes strike at different speeds.
// Series 2 and 3 of a kind trade a tenth of the main stat (the first) for a fifth of a side stat.
const weapon = (attack) => ({attack_damage: attack, attack_damage_per: 0.5});
const KINDS = [
    {type: 1, class: 1, carries: weapon(1), sides: ['attack_damage_per', 'critical_power']},
    {type: 1, class: 2, carries: weapon(1.6), sides: ['attack_damage_per', 'critical_rate']},
    {type: 1, class: 3, carries: weapon(0.85), sides: ['attack_damage_per', 'attack_speed']},
    {type: 1, class: 4, carries: weapon(0.75), sides: ['attack_damage_per', 'ability_damage']},
    {type: HELMET, class: 0, carries: {hp: 0.5, defense: 1}, sides: ['defense', 'critical_rate']},
    {type: ARMOR, class: 0, carries: {hp: 1, defense: 1}, sides: ['defense', 'critical_power']},
    {type: SHOES, class: 0, carries: {hp: 0.5, attack_speed: 1}, sides: ['attack_speed', 'ability_damage']},
    {
        type: NECKLACE,
        class: 0,
        carries: {attack_damage: 0.5, critical_power: 1, ability_damage: 1},
        sides: ['critical_power', 'ability_damage']
    },
    {
        type: RING,
        class: 0,
        carries: {attack_damage: 0.5, attack_damage_per: 0.5, critical_rate: 1},
        sides: ['attack_damage_per', 'critical_rate']
    },
];
const STAR_COPIES = [2, 3, 4, 5];  // pieces that each star of an SSS piece takes

function carries(kind, variant) {
    const shares = {...kind.carries};
    if (variant > 0) {
        shares[Object.keys(shares)[0]] *= 0.9;
        const side = kind.sides[variant - 1];
        shares[side] = (shares[side] ?? 0) + 0.2 * (shares[side] ?? 1);
    }
    return shares;
}

function worth(stat, share, grade, star) {
    const curve = CURVES[stat];
    const value = share * curve[grade - 1] * (star ? (curve[6] / curve[5]) ** (star / 4) : 1);
    return GROWING.includes(stat) ? Math.max(1, Math.round(value)) : round(value, stat.endsWith('_per') ? 3 : 1);
}

const GRADES = [[1, 0], [2, 0], [3, 0], [4, 0], [5, 0], [6, 0], [6, 1], [6, 2], [6, 3], [6, 4]];
const equipment = [];
KINDS.forEach((kind, k) => [0, 1, 2].forEach((variant) => GRADES.forEach(([grade, star]) => {
    const group = k * 3 + variant + 1;
    const row = {
        id: equipment.length + 1,
        group,
        key: `qingshang_${group}`,
        grade,
        star,
        star_up_need_count: grade === 6 ? STAR_COPIES[star] ?? 0 : 0,
        max_level: option[`GRADE_${grade}_EQUIPMENT_MAX_LEVEL`] + star * option.TRANSCENDENCE_LEVEL_UP,
        eq_type: kind.type,
        eq_class: kind.class,
    };
    const stats = Object.entries(carries(kind, variant))
                      .map(([key, share]) => ({key, value: worth(key, share, grade, star)}))
                      .filter((stat) => stat.value > 0);
    const column = (name, value) => [1, 2, 3, 4, 5].forEach((n) => {
        row[`${name}_${n}`] = stats[n - 1] && value(stats[n - 1]);
    });
    column('stat_key', (stat) => stat.key);
    column('stat_value', (stat) => stat.value);
    column('up_value', (stat) => (GROWING.includes(stat.key) ? Math.max(1, Math.round(stat.value * LEVEL_GAIN)) : 0));
    equipment.push(row);
})));
write('spec_equipment', equipment);

// Transcendence: the best roll of each stat, its step and the option that holds its weight. Grade g rolls in the g-th
// sixth of it; grade C only in the upper half of its sixth, as nobody is glad of "attack +3".
const ROLLS = [
    ['attack_damage', 8000, 1],
    ['attack_damage_per', 0.3, 0.001],
    ['critical_power', 40, 0.1],
    ['critical_rate', 4, 0.1],
    ['hp', 6000, 1],
    ['hp_per', 0.2, 0.001],
    ['hp_recover_rate', 400, 1, 'HP_RECOVERY'],
    ['hp_recover_rate_per', 0.3, 0.001, 'HP_RECOVERY_PER'],
    ['defense', 150, 1],
    ['defense_per', 0.1, 0.001],
    ['stage_gold_add_per', 30, 0.1],
    ['ability_level_price_per', 5, 0.1],
    ['attack_speed', 8, 0.1],
    ['ability_damage', 40, 0.1],
    ['move_speed', 0.3, 0.01],
    ['ability_cooltime_reduce', 5, 0.1],
];
write(
    'spec_transcendence',
    ROLLS.flatMap(([stat, best, unit, weight = stat.toUpperCase()], i) => [1, 2, 3, 4, 5, 6].map((grade) => {
        const steps = (sixths) => Math.round((best * sixths) / 6 / unit);
        const value = (count) => round(count * unit, 3);
        return {
            id: i * 6 + grade,
            stat_key: stat,
            grade,
            min_stat: value(grade === 1 ? Math.max(1, steps(0.5)) : steps(grade - 1) + 1),
            max_stat: value(steps(grade)),
            probability: option[`TRANSCENDENCE_RATE_${weight}`],
            min_unit: unit,
        };
    })));

// Smithy: growth for the second and third year. Each kind gets the same five steps: sum of levels, price, stat.
const STEPS = [[150, 5000], [210, 10000], [270, 20000], [330, 40000], [390, 80000]];
const FORGED = {
    1: ['attack_damage_per', 0.02],
    [NECKLACE]: ['ability_damage', 10],
    [RING]: ['attack_damage_per', 0.02]
};
write('spec_smithy', KINDS.flatMap((kind, k) => STEPS.map(([level, need_scroll], step) => {
    const [stat_key, stat_value] = FORGED[kind.type] ?? ['hp_per', 0.05];
    return {id: k * 5 + step + 1, eq_type: kind.type, eq_class: kind.class, level, stat_key, stat_value, need_scroll};
})));
