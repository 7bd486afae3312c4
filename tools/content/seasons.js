// The season pass: a calendar month of 34 steps. What a month pays stays the same, its order and its last step change.
const {write} = require('./shared/tables');

const SEASONS = 60;  // five years; after that the last one comes again
// Word, count and how often.
const GIFTS =
    [['gem', 100, 12], ['scroll', 300, 8], ['abilityStone', 500, 6], ['mateCage1299', 1, 4], ['relicStone', 60, 3]];
// The last step, free and with the pass: a piece of equipment of grade S and of SS, or boxes.
const FINALES = [['equipment', 4000, 5000], ['mateCage1399', 1, 3]];

// The same gifts lie as far apart as they can, and each month begins elsewhere.
const inOrder = (season) => GIFTS
    .flatMap(([word, count, times], kind) => Array.from({length: times}, (_, i) => {
        const start = ((season * 3 + kind * 7) % 10) / 10;
        return {word, free: count, paid: 2 * count, at: (i + start) / times};
    }))
    .sort((a, b) => a.at - b.at);

write('spec_season_pass', Array.from({length: SEASONS}, (_, s) => {
    const [word, free, paid] = FINALES[s % FINALES.length];
    const steps = [...inOrder(s), {word, free, paid}];
    return steps.map((gift, i) => {
        const step = i + 1;
        const [payed_reward, payed_reward_cnt] = step % 5 ? [gift.word, gift.paid] : ['dice_transcendence', 5];
        return {
            id: s * steps.length + step,
            sorting: s + 1,
            // A regular player is through on day 18. The last step asks for nothing more: the chest begins there.
            condition: step < steps.length ? 40 + 8 * step : 0,
            type: gift.word,
            free_reward: gift.word,
            free_reward_cnt: gift.free,
            payed_reward,
            payed_reward_cnt,
        };
    });
}).flat());
