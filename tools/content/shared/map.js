// The pieces of the world map. The option WORLD_MAP_SIZE says how many there are, and so where the map ends.
const {steps} = require('./curves');
const {options} = require('./tables');

const NEAR = [10, 20, 30, 40, 50, 60, 80, 100, ...steps(125, 300, 25), ...steps(350, 1000, 50), ...steps(1100, 3000, 100)];
const STAGES_A_PIECE = 200;

const farPieces = options().WORLD_MAP_SIZE - NEAR.length;

/** The last stage of each: all in multiples of 5, so that a hero who leaps five stages meets each boss. */
const PIECES = exports.PIECES = [
    ...NEAR, ...Array.from({length: farPieces}, (_, i) => NEAR.at(-1) + STAGES_A_PIECE * (i + 1))
];

/** The last piece is only a promise of more; the one before it ends the game. */
exports.MAP_END = PIECES.at(-2);
