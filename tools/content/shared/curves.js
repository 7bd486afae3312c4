// Curves that several tables follow.

/** Numbers as a person would write them: no 0.30000000000000004. */
exports.round = (value, digits = 0) => Number(value.toFixed(digits));

/** Every so many numbers, up to the last at most. */
exports.steps = (from, to, step) => Array.from({length: (to - from) / step + 1}, (_, i) => from + i * step);

/** A rising curve without kinks through [x, y] points, drawn in the logarithms of both. */
const smooth = exports.smooth = (points, x) => {
    const xs = points.map((point) => Math.log(point[0]));
    const ys = points.map((point) => Math.log(point[1]));
    const slopes = xs.slice(1).map((end, i) => (ys[i + 1] - ys[i]) / (end - xs[i]));
    const tangent = (i) => {
        if (i === 0 || i === slopes.length) return slopes[Math.max(0, i - 1)];
        return (2 * slopes[i - 1] * slopes[i]) / (slopes[i - 1] + slopes[i]);
    };
    const at = Math.log(x);
    const i = Math.min(Math.max(0, xs.findLastIndex((start) => start <= at + 1e-12)), slopes.length - 1);
    const width = xs[i + 1] - xs[i];
    const t = (at - xs[i]) / width;
    return Math.exp(
        (1 + 2 * t) * (1 - t) ** 2 * ys[i] + t * (1 - t) ** 2 * width * tangent(i) + t * t * (3 - 2 * t) * ys[i + 1] +
        t * t * (t - 1) * width * tangent(i + 1));
};

// The power that the map advises, as measured: around it as many heroes beat the kings of 350 to 500 as lose to them,
// and two of three players or more have beaten that of 30 by then. Elsewhere it is about what a regular player arrives
// with, but less at 250 and 300, so that no later king is advised less; beyond 15,000 it follows the kings.
const POWER = [
    [10, 450],      [20, 900],      [30, 2200],     [40, 2300],      [60, 2500],      [100, 2900],  [150, 3800],
    [250, 6200],    [300, 7000],    [350, 8000],    [400, 15000],    [450, 30000],    [500, 43000], [550, 65000],
    [700, 140000],  [1000, 420000], [1500, 1.6e6],  [2000, 3.8e6],   [2500, 5.5e6],   [3200, 1e7],  [4200, 1.9e7],
    [5000, 3e7],    [6200, 5.5e7],  [7000, 9e7],    [8000, 2e8],     [9000, 3.7e8],   [10000, 7e8], [11000, 1.1e9],
    [12200, 1.7e9], [14000, 3.4e9], [15000, 4.8e9], [20000, 1.7e10], [60000, 9.5e11]
];
exports.powerAt = (stage) => Number(smooth(POWER, stage).toPrecision(2));
