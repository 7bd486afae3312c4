// spec_wave and spec_wave_reward: how strong each stage is, and what the pieces of the world map pay.
const {write, options} = require('./shared/tables');
const {smooth, powerAt} = require('./shared/curves');
const {PIECES} = require('./shared/map');

// Monster health and attack at some stages, up to the end of the map; between them the curve has no kinks. Up to 280 the
// first day's bosses fall fast enough for a leap to who has come back to the gold of an absence, and seldom to who goes
// on without a break. Attack stays low: who dies in a wave falls back five stages, and is likely to die there too.
const HEALTH = [
    [1, 52], [10, 110], [20, 290], [30, 870], [60, 1000], [100, 1100], [180, 2100], [280, 3200], [350, 10500],
    [500, 52000], [900, 500000], [1400, 2.7e6], [2000, 8e6], [3000, 3e7], [4000, 8e7], [5000, 1.8e8], [6000, 3.6e8],
    [7500, 9.5e8], [9000, 3.2e9], [11000, 1.2e10], [13000, 3.6e10], [15000, 7.5e10], [20000, 2.6e11], [60000, 2e13]
];
const ATTACK = [
    [1, 4], [10, 9], [30, 26], [60, 50], [100, 75], [250, 160], [500, 390], [900, 850], [1400, 1800],
    [2000, 3140], [3000, 4640], [5000, 7640], [6000, 10332], [8000, 14288], [10000, 20120], [60000, 120000]
];
const monster = (stage) => [HEALTH, ATTACK].map((curve) => Math.round(smooth(curve, stage)));

write('spec_wave', Array.from({length: PIECES.at(-1)}, (_, i) => {
    const [hp, atk] = monster(i + 1);
    return {id: i + 1, wave: i + 1, hp, atk};
}));

// A king's health in that of his monsters, from a stage on. The first falls also to a hero whom nobody has touched yet,
// and the third is the first wall. From the second day on kings are the walls that a rebirth is for: they stand only
// on new ground, so the way back stays quick. Other bosses have 20 times their monsters' health. Kings from 350 to 500
// have at most half as much again, or whoever plays on through the first evening would stand before them for hours.
const KING_HEALTH = [
    [10, 13], [20, 20], [30, 28], [40, 20], [80, 25], [350, 20], [400, 22], [450, 25], [500, 29], [550, 34],
    [900, 50], [1500, 60], [2400, 75]
];

const GEM = 2, REBIRTH_STONE = 1, EQUIPMENT_STONE = 9, ABILITY_STONE = 10;
const BOX = 1000;        // + 100 x grade + region
const FIRST_MATE = 9999;  // the box that everybody gets when mates open
const MATES_OPEN = options().MIN_STAGE_PET_OPEN;

write('spec_wave_reward', PIECES.map((wave, i) => {
    const id = i + 1;
    const [health, attack] = monster(wave);
    const gems = [[100, 50], [300, 60], [1000, 80], [3000, 120], [Infinity, 200]].find(([end]) => wave <= end)[1];
    const rewards = [[GEM, gems]];
    const box = BOX + 100 * (wave < 600 ? 1 : wave < 3000 ? 2 : 3) + 1 + (id % 3);
    if (wave >= MATES_OPEN) rewards.push([wave === MATES_OPEN ? FIRST_MATE : box, 1]);
    // Later there are more ability stones than abilities that can still rise, and never enough stones for relics.
    const paysForRelics = id % 2 === 0 && wave >= 3000;
    if (id % 2) rewards.push([EQUIPMENT_STONE, 20 + Math.floor(wave / 4)]);
    else if (!paysForRelics) rewards.push([ABILITY_STONE, 50 + Math.floor(wave / 4)]);
    if (wave >= 100) rewards.push([REBIRTH_STONE, (paysForRelics ? 3 : 1) * (10 + Math.floor(wave / 20))]);

    const row = {id, wave, monster_id: (i % 7) + 1};
    for (const n of [1, 2, 3, 4]) [row[`reward_${n}`], row[`reward_${n}_cnt`]] = rewards[n - 1] ?? [0, 0];
    row.hp = health * KING_HEALTH.findLast(([from]) => from <= wave)[1];
    row.atk = Math.floor((attack * 22) / 10);
    row.power = powerAt(wave);
    return row;
}));
