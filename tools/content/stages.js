// spec_wave and spec_wave_reward: how strong each stage is, and what the pieces of the world map pay.
const {write, options} = require('./shared/tables');
const {smooth, powerAt, steps} = require('./shared/curves');

// Monster health and attack at some stages; between them the curve has no kinks. The last point lies on the curve that
// the game follows beyond the table, so nobody notices where the table ends. Up to 280 the first day's bosses fall fast
// enough for a leap to who has come back to the gold of an absence, and seldom to who goes on without a break. Attack
// stays low: who dies in a wave falls back five stages, and is likely to die there too. From stage 2,000 to the end it
// stays below the game's own curve, as gear grows by leaps that lie weeks apart.
const TABLE_END = 8999;
const HEALTH = [
    [1, 52], [10, 110], [20, 290], [30, 870], [60, 1000], [100, 1100], [180, 2100], [280, 3200], [350, 10500],
    [500, 37000], [900, 290000], [1400, 950000], [2000, 2100000], [3020, 6600000], [4121, 19000000], [5000, 37000000],
    [6000, 80000000], [7500, 230000000], [TABLE_END, 567417530]
];
const ATTACK = [
    [1, 4], [10, 9], [30, 26], [60, 50], [100, 75], [250, 160], [500, 390], [900, 850], [1400, 1800],
    [2000, 3140], [3000, 4640], [5000, 7640], [6000, 10332], [8000, 14288], [TABLE_END, 16310]
];

// Beyond the table it is the game's own rule.
function monster(stage) {
    if (stage <= TABLE_END) return [Math.round(smooth(HEALTH, stage)), Math.round(smooth(ATTACK, stage))];
    return [500000 * stage - 3932474550, (Math.floor(stage / 10) - 4) * (stage < 10000 ? 18 : 20) + 200];
}

write('spec_wave', Array.from({length: TABLE_END}, (_, i) => {
    const [hp, atk] = monster(i + 1);
    return {id: i + 1, wave: i + 1, hp, atk};
}));

// The last stage of each piece of the map: all in multiples of 5, so that a hero who leaps five stages meets each boss.
// The last piece is only a promise of more; the one before it ends the game.
const PIECES = [
    10, 20, 30, 40, 50, 60, 80, 100, ...steps(125, 300, 25), ...steps(350, 1000, 50), ...steps(1100, 3000, 100),
    ...steps(3200, 19800, 200)
];

// A king's health in that of his monsters, from a stage on. The first falls also to a hero whom nobody has touched yet,
// and the third is the first wall. From the second day on kings are the walls that a rebirth is for: they stand only
// on new ground, so the way back stays quick. From stage 7,000 on they have no more health than other bosses.
const KING_HEALTH = [
    [10, 13], [20, 20], [30, 28], [40, 20], [80, 25], [350, 45], [550, 35], [1600, 30], [2000, 25], [7000, 20]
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
