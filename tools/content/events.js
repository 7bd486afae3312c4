// The event that changes every two weeks: its calendar, the gifts of its fourteen days and the steps of its pass.
const {write} = require('./shared/tables');

const EQUIPMENT = 1, MATES = 2;  // the two themes, by turns
const DAY = 24 * 3600 * 1000;

// One run follows the other without a gap, Monday to Monday, so that there is always one, whenever somebody starts.
const FIRST_MONDAY = Date.UTC(2025, 0, 6);
const YEARS = 21;
const moment = (time) => new Date(time).toISOString().replaceAll('-', '/').replace('T', ' ').slice(0, 19);
write('spec_biweekly_event', Array.from({length: YEARS * 26}, (_, i) => ({
    id: i + 1,
    event_id: i % 2 ? MATES : EQUIPMENT,
    event_start: moment(FIRST_MONDAY + i * 14 * DAY),
    event_end: moment(FIRST_MONDAY + (i + 1) * 14 * DAY),
})));

// 280 gems in two weeks, and each day the coins for one card of the billboard. The seventh day is worth a visit.
const GEMS = [10, 10, 20, 10, 20, 10, 60];
write('spec_biweekly_daily_reward', [EQUIPMENT, MATES].flatMap((event_id) => [...GEMS, ...GEMS].map((gems, i) => ({
    event_id,
    id: i + 1,
    reward_type: 'gem',
    reward_count: gems,
    event_currency_count: 30,
}))));

// Thirty steps: gems, a piece (or a mate) and coins by turns. Everybody gets 300 gems and ten pieces; who buys the pass
// gets twice the gems, better pieces and the tenth of the highest grade that can be drawn.
// A regular player is through in a week; then the points fill the daily chest.
const PIECE = {[EQUIPMENT]: 'random_equipment', [MATES]: 'random_mate'};
write('spec_biweekly_event_pass', [EQUIPMENT, MATES].flatMap((event_id) => Array.from({length: 30}, (_, i) => {
    const id = i + 1;
    const piece = (grade) => [`${PIECE[event_id]}_${grade}`, 1];
    const [free, payed] = [
        [piece(id % 15 ? 'b' : 'a'), piece(id === 30 ? 'ss' : id === 15 ? 's' : 'a')],
        [['gem', 30], ['gem', 60]],
        [['biweeklyEventCurrency', 10], ['biweeklyEventCurrency', 20]],
    ][id % 3];
    return {
        event_id,
        id,
        point: 60,
        free_reward_type: free[0],
        free_reward_count: free[1],
        payed_reward_type: payed[0],
        payed_reward_count: payed[1],
    };
})));
