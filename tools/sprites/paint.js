// Turns library icons, our own shapes and drawings into one hand's work: colours turned, a thick ink outline below,
// a soft gradient on one-colour icons. No filter, mask or clip path, so that the game's small SVG reader draws it all.
const fs = require('fs');
const path = require('path');

const INK = '#3A2342';

// From light to dark, for icons that come in one colour.
const PAINTS = {
  steel: ['#FFFFFF', '#BFD0EA'],
  gold: ['#FFF0A8', '#F2A93B'],
  wood: ['#FFE3BF', '#D9935A'],
  leaf: ['#E4FFD6', '#7FD08A'],
  rose: ['#FFE3EE', '#F08CB0'],
  sky: ['#E0FAFF', '#6CC4FA'],
  violet: ['#F3E9FF', '#B58BF0'],
  blush: ['#FFFFFF', '#FFC4BC'],
  cream: ['#FFFFFF', '#FFEFA8'],
  orange: ['#FFDDAA', '#FF9A3C'],
  fire: ['#FFE9A0', '#FF7A3C'],
  ink: [INK, INK],
  white: ['#FFFFFF', '#FFFFFF'],
  cocoa: ['#9A6548', '#7A4A34'],
};

function toHsl(hex) {
  hex = hex.replace('#', '');
  if (hex.length === 3) hex = [...hex].map(c => c + c).join('');
  const [r, g, b] = [0, 2, 4].map(i => parseInt(hex.slice(i, i + 2), 16) / 255);
  const max = Math.max(r, g, b), min = Math.min(r, g, b), light = (max + min) / 2, span = max - min;
  if (!span) return [0, 0, light];
  const hue = max === r ? ((g - b) / span + 6) % 6 : max === g ? (b - r) / span + 2 : (r - g) / span + 4;
  return [hue * 60, span / (1 - Math.abs(2 * light - 1)), light];
}

function toHex(hue, saturation, light) {
  const clamp = v => Math.max(0, Math.min(1, v));
  hue = (hue % 360 + 360) % 360; saturation = clamp(saturation); light = clamp(light);
  const c = (1 - Math.abs(2 * light - 1)) * saturation, x = c * (1 - Math.abs(hue / 60 % 2 - 1)), m = light - c / 2;
  const rgb = [[c, x, 0], [x, c, 0], [0, c, x], [0, x, c], [x, 0, c], [c, 0, x]][Math.floor(hue / 60)];
  return '#' + rgb.map(v => Math.round((v + m) * 255).toString(16).padStart(2, '0')).join('');
}

// The same colour, lighter (above 0) or darker.
function shade(colour, by) {
  const [h, s, l] = toHsl(colour);
  return toHex(h, s, l + by);
}

// Turns the hue of every fill; near-black, near-white and grey ones keep their colour unless `greys` tints them.
function recolour(shapes, turn) {
  if (!turn) return shapes;
  const { hue = 0, saturation = 1, light = 0, greys, onlyHues, swap = {}, onlySwap } = turn;
  return shapes.replace(/(fill|stroke|stop-color)="(#[0-9a-fA-F]{3,6})"/g, (same, attribute, colour) => {
    const swapped = swap[colour.toLowerCase()];
    if (swapped) return `${attribute}="${swapped}"`;
    const [h, s, l] = toHsl(colour);
    if (onlySwap || l < 0.16 || l > 0.93 || colour.toUpperCase() === INK) return same;
    if (s < 0.22) return greys ? `${attribute}="${toHex(greys[0], greys[1], l + (greys[2] || 0))}"` : same;
    if (onlyHues) {
      const [from, to] = onlyHues;
      if (from < to ? h < from || h > to : h < from && h > to) return same;
    }
    return `${attribute}="${toHex(h + hue, s * saturation, l + light)}"`;
  });
}

// The same shapes in one colour with a round stroke, to lie below them as their outline.
function silhouette(shapes, width, colour = INK) {
  const bare = shapes
    .replace(/<defs>.*?<\/defs>/gs, '')
    .replace(/<g fill="none">/g, '<g>')
    .replace(/ stroke-width="([^"]*)"/g, (_, own) => ` stroke-width="${+own + width}"`)
    .replace(/ (stroke|stroke-linecap|stroke-linejoin|stroke-miterlimit|stroke-opacity|fill-opacity|opacity|clip-path)="[^"]*"/g, '')
    .replace(/ fill="(?!none)[^"]*"/g, '');
  return `<g fill="${colour}" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round">${bare}</g>`;
}

let gradients = 0;

// Gradients are wanted by name, and one sprite may hold several drawings that each call theirs g0.
function ownNames(shapes) {
  const number = ++gradients;
  return shapes.replace(/id="([^"]+)"/g, `id="$1-${number}"`).replace(/url\(#([^)]+)\)/g, `url(#$1-${number})`);
}

function gradient([from, to], shapes) {
  if (from === to) return `<g fill="${from}">${shapes}</g>`;
  const id = `p${++gradients}`;
  return `<defs><linearGradient id="${id}" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0" stop-color="${from}"/>`
    + `<stop offset="1" stop-color="${to}"/></linearGradient></defs><g fill="url(#${id})">${shapes}</g>`;
}

const number = v => String(Math.round(v * 1000) / 1000);

const place = (x, y, scale, shapes, turn = 0, flip = false) =>
  `<g transform="translate(${number(x)} ${number(y)})${turn ? ` rotate(${turn})` : ''} scale(${flip ? -scale : scale} ${scale})">${shapes}</g>`;

// Where pictures come from: two icon libraries, our own small shapes, our own drawings.
class Sources {
  constructor(drawingFolder, shapes) {
    this.drawingFolder = drawingFolder;
    this.shapes = shapes;
    this.flat = require('@iconify-json/fluent-emoji-flat/icons.json');
    this.plain = require('@iconify-json/game-icons/icons.json');
  }

  icon(set, name) {
    const found = set.icons[name] || set.icons[set.aliases?.[name]?.parent];
    if (!found) throw new Error(`no icon named "${name}"`);
    if (/<use|<mask|filter=/.test(found.body)) throw new Error(`icon "${name}" needs what the game cannot draw`);
    // The few gradients and clip paths in there are specks: one colour, or nothing, does as well.
    const lastStop = found.body.match(/.*stop-color="([^"]*)"/s)?.[1];
    return found.body.replace(/url\(#[^)]*\)/g, lastStop).replace(/ clip-path="[^"]*"/g, '').replace(/<defs>.*?<\/defs>/gs, '');
  }

  // The shapes that a name stands for, and the box they lie in:
  //   frog                a coloured icon          broadsword/steel    a one-colour icon in a paint or #colour
  //   =disc/#3C9BE9       a shape of ours, tinted  ui/chest.svg        a drawing of ours
  find(name) {
    if (name.endsWith('.svg')) {
      const text = fs.readFileSync(path.join(this.drawingFolder, name), 'utf8');
      return { shapes: ownNames(text.replace(/^.*?<svg[^>]*>|<\/svg>\s*$/gs, '')), box: text.match(/viewBox="([^"]*)"/)[1].split(' ').map(Number) };
    }
    const [plain, paint] = name.split('/');
    if (name[0] === '=') {
      const shape = this.shapes[plain.slice(1)];
      if (!shape) throw new Error(`no shape named "${plain.slice(1)}"`);
      const tint = paint || shape.tint || '#FFFFFF';
      const tones = { tint, light: shade(tint, 0.12), dark: shade(tint, -0.13), deep: shade(tint, -0.24) };
      return { shapes: ownNames(shape.draw.replace(/\{(\w+)\}/g, (_, tone) => tones[tone])), box: shape.box };
    }
    if (!paint) return { shapes: this.icon(this.flat, plain), box: [0, 0, 32, 32] };
    const colours = PAINTS[paint] || (paint[0] === '#' && [shade(paint, 0.12), paint]);
    if (!colours) throw new Error(`no paint named "${paint}"`);
    const shapes = this.icon(this.plain, plain).replace(/ fill="[^"]*"/g, '');
    return { shapes: gradient(colours, shapes), box: [0, 0, 512, 512], outlineOf: shapes };
  }
}

module.exports = { INK, Sources, place, recolour, shade, silhouette, toHex, toHsl };
