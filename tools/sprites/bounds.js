// Where the shapes of an SVG fragment lie: the box of everything painted, strokes left out. Icons fill their squares
// very differently; with this they come out equally large, and units stand on their feet.

const NUMBERS = /[-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/gi;
const LENGTH = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, a: 7, z: 0 };

// Arcs write their two flags without spaces: "a2 2 0 012 2".
function values(command, text) {
  if (command !== 'a') return (text.match(NUMBERS) || []).map(Number);
  const found = [], arc = /\s*,?\s*([-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?)/iy, flag = /\s*,?\s*([01])/y;
  for (let at = 0, i = 0; ; i++) {
    const next = i % 7 === 3 || i % 7 === 4 ? flag : arc;
    next.lastIndex = at;
    const match = next.exec(text);
    if (!match) return found;
    found.push(+match[1]);
    at = next.lastIndex;
  }
}

// Points of an elliptical arc (the conversion from end points to a centre of the SVG standard).
function arcPoints(x1, y1, [rx, ry, turn, large, sweep, x2, y2]) {
  rx = Math.abs(rx); ry = Math.abs(ry);
  if (!rx || !ry || (x1 === x2 && y1 === y2)) return [[x2, y2]];
  const angle = turn * Math.PI / 180, cos = Math.cos(angle), sin = Math.sin(angle);
  const dx = (x1 - x2) / 2, dy = (y1 - y2) / 2, px = cos * dx + sin * dy, py = -sin * dx + cos * dy;
  const grow = Math.sqrt(Math.max(1, (px / rx) ** 2 + (py / ry) ** 2));
  rx *= grow; ry *= grow;
  const rest = Math.max(0, (rx * ry) ** 2 - (rx * py) ** 2 - (ry * px) ** 2);
  const factor = (large === sweep ? -1 : 1) * Math.sqrt(rest / ((rx * py) ** 2 + (ry * px) ** 2));
  const cx = factor * rx * py / ry, cy = -factor * ry * px / rx;
  const from = Math.atan2((py - cy) / ry, (px - cx) / rx);
  let span = Math.atan2((-py - cy) / ry, (-px - cx) / rx) - from;
  if (sweep && span < 0) span += 2 * Math.PI;
  if (!sweep && span > 0) span -= 2 * Math.PI;
  return Array.from({ length: 17 }, (_, i) => {
    const t = from + span * i / 16, x = rx * Math.cos(t), y = ry * Math.sin(t);
    return [cos * (x + cx) - sin * (y + cy) + (x1 + x2) / 2, sin * (x + cx) + cos * (y + cy) + (y1 + y2) / 2];
  });
}

function bezierPoints(points) {
  return Array.from({ length: 13 }, (_, i) => {
    let row = points;
    for (const t = i / 12; row.length > 1;)
      row = row.slice(1).map((next, k) => [row[k][0] + (next[0] - row[k][0]) * t, row[k][1] + (next[1] - row[k][1]) * t]);
    return row[0];
  });
}

function pathPoints(d) {
  const points = [];
  let x = 0, y = 0, startX = 0, startY = 0, handle = null, lastKind = '';
  for (const [, letter, text] of d.matchAll(/([a-z])([^a-df-z]*)/gi)) {
    let kind = letter.toLowerCase();
    const relative = letter === kind, all = values(kind, text);
    if (kind === 'z') { x = startX; y = startY; lastKind = kind; continue; }
    for (let at = 0; at < all.length; at += LENGTH[kind]) {
      const part = all.slice(at, at + LENGTH[kind]), [ox, oy] = relative ? [x, y] : [0, 0];
      if (kind === 'a') {
        const end = [...part.slice(0, 5), part[5] + ox, part[6] + oy];
        points.push(...arcPoints(x, y, end));
        [x, y] = end.slice(5);
      } else if (kind === 'h') points.push([x = part[0] + ox, y]);
      else if (kind === 'v') points.push([x, y = part[0] + oy]);
      else {
        const given = [];
        for (let i = 0; i < part.length; i += 2) given.push([part[i] + ox, part[i + 1] + oy]);
        if (kind === 's') given.unshift('cs'.includes(lastKind) && handle ? [2 * x - handle[0], 2 * y - handle[1]] : [x, y]);
        if (kind === 't') given.unshift('qt'.includes(lastKind) && handle ? [2 * x - handle[0], 2 * y - handle[1]] : [x, y]);
        points.push(...(given.length > 1 ? bezierPoints([[x, y], ...given]) : given));
        handle = given[given.length - 2];
        [x, y] = given[given.length - 1];
        if (kind === 'm') { [startX, startY] = [x, y]; lastKind = kind = 'l'; }
      }
      lastKind = kind;
    }
  }
  return points;
}

const attribute = (tag, name) => +(tag.match(new RegExp(`[ "]${name}="([^"]*)"`))?.[1] || 0);

function shapePoints(tag) {
  const d = tag.match(/ d="([^"]*)"/);
  if (d) return pathPoints(d[1]);
  let x, y, w, h;
  if (tag.startsWith('<rect')) [x, y, w, h] = ['x', 'y', 'width', 'height'].map(name => attribute(tag, name));
  else {
    const [rx, ry] = tag.startsWith('<circle') ? [attribute(tag, 'r'), attribute(tag, 'r')] : [attribute(tag, 'rx'), attribute(tag, 'ry')];
    [x, y, w, h] = [attribute(tag, 'cx') - rx, attribute(tag, 'cy') - ry, 2 * rx, 2 * ry];
  }
  return [[x, y], [x + w, y], [x, y + h], [x + w, y + h]];
}

// [a b c d e f] as SVG writes them.
function matrixOf(tag) {
  let matrix = [1, 0, 0, 1, 0, 0];
  for (const [, kind, text] of (tag.match(/ transform="([^"]*)"/)?.[1] || '').matchAll(/(\w+)\(([^)]*)\)/g)) {
    const v = text.match(NUMBERS).map(Number), turn = v[0] * Math.PI / 180, cos = Math.cos(turn), sin = Math.sin(turn);
    const [cx, cy] = [v[1] || 0, v[2] || 0];
    matrix = multiply(matrix, kind === 'translate' ? [1, 0, 0, 1, v[0], v[1] || 0] : kind === 'scale' ? [v[0], 0, 0, v[1] ?? v[0], 0, 0]
      : kind === 'rotate' ? [cos, sin, -sin, cos, cx - cos * cx + sin * cy, cy - sin * cx - cos * cy] : v);
  }
  return matrix;
}

const multiply = ([a, b, c, d, e, f], [a2, b2, c2, d2, e2, f2]) =>
  [a * a2 + c * b2, b * a2 + d * b2, a * c2 + c * d2, b * c2 + d * d2, a * e2 + c * f2 + e, b * e2 + d * f2 + f];

// [x, y, width, height]
function bounds(shapes) {
  const stack = [[1, 0, 0, 1, 0, 0]], box = [Infinity, Infinity, -Infinity, -Infinity];
  for (const [tag] of shapes.replace(/<defs>.*?<\/defs>/gs, '').matchAll(/<[^>]+>/g)) {
    if (tag.startsWith('</g')) stack.pop();
    else if (tag.startsWith('<g')) stack.push(multiply(stack[stack.length - 1], matrixOf(tag)));
    else if (/^<(path|rect|circle|ellipse)/.test(tag)) {
      const [a, b, c, d, e, f] = multiply(stack[stack.length - 1], matrixOf(tag));
      for (const [x, y] of shapePoints(tag)) {
        const [px, py] = [a * x + c * y + e, b * x + d * y + f];
        box[0] = Math.min(box[0], px); box[1] = Math.min(box[1], py);
        box[2] = Math.max(box[2], px); box[3] = Math.max(box[3], py);
      }
    }
  }
  return [box[0], box[1], box[2] - box[0], box[3] - box[1]];
}

module.exports = { bounds };
