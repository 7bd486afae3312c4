// Where mates can be sent: spec_mate_task_item, ten expeditions of each grade, and spec_mate_task_level, how often each
// grade comes up. Their names stand in texts/expeditions.csv.
const {write} = require('./shared/tables');

// The lands of ten expeditions, by grade; expedition n of the table is the n-th of them, and its name fits the land.
const LANDS = [
    [1, 1, 2, 3, 4, 5, 1, 2, 5, 3], [2, 3, 4, 5, 6, 1, 7, 2, 5, 3], [4, 6, 7, 5, 3, 2, 4, 6, 1, 7],
    [6, 7, 5, 4, 3, 2, 6, 7, 5, 4], [7, 6, 7, 5, 4, 3, 2, 7, 6, 1]
];
const HOURS = [1, 2, 4, 6, 8];
const MATES = [1, 2, 2, 3, 4];  // each one grade below the expedition's own
const GEMS = [15, 25, 40, 60, 100];
const BOXES = [1, 1, 2, 2, 3];

// Mates live in the second to fourth land. One of them has to lead the others through its own.
const homeOf = (land) => (land >= 2 && land <= 4 ? land - 1 : 0);

const items = LANDS.flatMap((lands, i) => lands.map((land, n) => {
    const grade = i + 1;
    const home = homeOf(land);
    const rewards = [
        {reward_type: 'cage', reward_id: 1000 + 100 * BOXES[i] + (home || 99), reward_grade: BOXES[i], reward_count: 1},
        {reward_type: 'gem', reward_id: 0, reward_grade: 0, reward_count: GEMS[i]},
        {reward_type: 'random_mate', reward_id: home, reward_grade: grade, reward_count: 1},
    ];
    const row = {id: i * 10 + n + 1, task_grade: grade, ...rewards[n % 3], duration: HOURS[i] * 3600};
    for (const place of [1, 2, 3, 4]) {
        const isAsked = place <= MATES[i];
        row[`fairy_grade_${place}`] = isAsked ? Math.max(1, i) : 0;
        row[`fairy_region_${place}`] = isAsked && place === 1 ? home : 0;
    }
    return {...row, probability: 1, area_image_id: land};
}));
write('spec_mate_task_item', items);

// From a best stage on, grades 1 to 5 come up with these weights.
const LEVELS = [[0, 70, 25, 5, 0, 0], [500, 45, 35, 15, 5, 0], [1500, 25, 35, 25, 12, 3], [4000, 10, 25, 35, 22, 8]];
write('spec_mate_task_level', LEVELS.map(([min_stage, ...weights], i) => {
    const row = {id: i + 1, level: i + 1, min_stage};
    weights.forEach((weight, g) => row[`grade_${g + 1}`] = weight);
    return row;
}));
