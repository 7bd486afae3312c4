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

// The power that the map advises, as measured: at the first walls (30, 350 and 400) two of three players or more have
// beaten the king by then. Elsewhere it is about what a regular player arrives with.
const POWER = [
    [10, 450],     [20, 900],     [30, 2200],    [40, 2300],    [60, 2500],    [100, 2900],    [150, 3800],
    [250, 7000],   [300, 10000],  [350, 20000],  [400, 30000],  [500, 50000],  [700, 100000],  [1000, 230000],
    [1500, 6e5],   [2500, 1.6e6], [3200, 2.6e6], [4200, 4e6],   [5000, 5.8e6], [6200, 8.2e6],  [7000, 1.1e7],
    [8000, 2e7],   [9000, 4e7],   [10000, 7e7],  [12200, 1.5e8], [19800, 4.5e8]
];
exports.powerAt = (stage) => Number(smooth(POWER, stage).toPrecision(2));
