// Makes all sprites of the game: node compose.js OWN_DRAWINGS OUT. README.md beside this file tells how recipes read.
const fs = require('fs');
const path = require('path');
const { bounds } = require('./bounds');
const { Sources, place, recolour, silhouette } = require('./paint');

const readJson = file => JSON.parse(fs.readFileSync(path.join(__dirname, file), 'utf8'));
const asList = value => value === undefined ? [] : Array.isArray(value) ? value : [value];
const asLayer = value => typeof value === 'string' ? { draw: value } : value;

// The colours of a drawing that take part in its themes, and what each of them is in this one.
const dyed = (dyes, theme) => theme && {
  colour: { onlySwap: true, swap: Object.fromEntries(Object.entries(dyes).map(([colour, name]) => [colour, theme[name]])) },
};

class Composer {
  constructor(drawingFolder) {
    this.shapes = readJson('shapes.json');
    this.sources = new Sources(drawingFolder, this.shapes);
    this.written = new Map();
    this.recipes = new Map();
    this.done = new Map();
  }

  // One file is a folder's sprites: a list of sets, each with what its sprites have in common.
  read(file) {
    const folder = path.basename(file, '.json');
    for (const { sprites, place: placed, ...common } of asList(readJson(file)))
      for (const [name, written] of Object.entries(sprites)) {
        const own = { ...this.written.get(written.like), ...asLayer(written) };
        own.front = asList(own.front).map(layer => ({ ...placed, ...asLayer(layer) }));
        this.written.set(`${folder}/${name}`, own);
        const { variants, ...recipe } = { ...common, ...own };
        for (const [variant, change] of Object.entries(variants || { '': {} })) {
          const around = side => [common, own, change].flatMap(part => asList(part[side]));
          const full = variant ? `${name}_${variant}` : name;
          const adorned = recipe.adorned && `${recipe.adorned}_${variant}`;
          this.enter(`${folder}/${full}`, { ...recipe, ...change, ...dyed(recipe.dyes, change.dye), adorned, behind: around('behind'), front: around('front') });
        }
      }
  }

  enter(name, recipe) {
    if (this.recipes.has(name)) throw new Error(`${name} stands twice in the recipes`);
    this.recipes.set(name, recipe);
  }

  // { shapes, view: [x, y, width, height] }; made on first use, because sprites are also parts of other sprites.
  sprite(name) {
    if (this.done.has(name)) return this.done.get(name);
    const recipe = this.recipes.get(name);
    if (!recipe) throw new Error(`no sprite named "${name}"`);
    try {
      const made = this.compose(recipe);
      this.done.set(name, made);
      return made;
    } catch (error) {
      throw new Error(`${name}: ${error.message}`);
    }
  }

  // `only`: one part of an icon, where it lies in the whole sprite.
  compose({ only, ...recipe }) {
    const { canvas = 128, behind, front, ...main } = recipe;
    const view = Array.isArray(canvas) ? canvas : [-canvas / 2, -canvas / 2, canvas, canvas];
    const room = Math.min(view[2], view[3]);
    const layer = part => this.layer({ outline: main.outline ?? 5, size: 0.96 * room - 2 * (main.outline ?? 5), ...asLayer(part) });
    if (only === 'body') return { view, shapes: [{ ...main, only }, ...front].map(layer).join('') };
    if (only) {
      const shapes = layer({ ...main, only }), [x, y, width, height] = bounds(shapes), edge = main.outline + 4;
      return { view: [x - edge, y - edge, width + 2 * edge, height + 2 * edge].map(Math.round), shapes };
    }
    return { view, shapes: [...behind, ...(main.draw ? [main] : []), ...front].map(layer).join('') };
  }

  // A layer's shapes in its source's own units, and their box there.
  source({ draw, under = '', over = '', feet, face, cross, eyes, crown, adorned, colour, shadow, whole, only }) {
    if (draw[0] === '*') {
      const { shapes, view } = this.sprite(draw.slice(1));
      return { shapes: recolour(shapes, colour), box: whole ? view : bounds(shapes) };
    }
    const found = this.sources.find(draw);
    const standing = feet ? this.sources.find(`=feet/${feet}`).shapes : '';
    // Who has a boss's eyes keeps only a mouth of his face.
    const features = face ? place(...face, this.shapes[eyes ? 'snarl' : cross ? 'scowl' : 'face'].draw) : '';
    const looking = features + asList(eyes).map(([x, y, width, height = Math.abs(width)]) =>
      `<g transform="translate(${x} ${y}) scale(${width} ${height})">${this.shapes.eye.draw}</g>`).join('');
    const dress = shapes => recolour(shapes, colour).replace(/(fill|stroke)="#[^"]*"/g, shadow ? `$1="${shadow}"` : '$&');
    const body = dress(under + standing + found.shapes + over) + looking;
    const worn = crown ? place(crown[0], crown[1], 1, `<g transform="translate(-3.3 -5.2)">${this.shapes.crown.draw}</g>`, crown[2]) : '';
    if (only) {
      const soles = standing.match(/<path[^>]*>/g) || [];  // two shapes a foot
      const part = {
        left: () => dress(soles.slice(0, 2).join('')),
        right: () => dress(soles.slice(2).join('')),
        body: () => dress(under + found.shapes + over) + looking,
        crown: () => worn,
      }[only]();
      return { shapes: part, outlineOf: only === 'body' && found.outlineOf || part, box: bounds(body) };
    }
    const adornment = adorned ? dress(this.sprite(adorned).shapes) : '';  // it brings its own outline
    return { shapes: body + worn + adornment, outlineOf: (found.outlineOf ? under + found.outlineOf + over : body) + worn, box: whole || draw[0] === '=' ? found.box : bounds(body + adornment) };
  }

  // Its middle lies at `at`; with `stand` the middle of its feet. `size` is its longer side.
  layer(layer) {
    const { size, height, outline, at = [0, 0], turn, flip, stand, alpha } = layer;
    const { shapes, outlineOf, box: [x, y, width, high] } = this.source(layer);
    const scale = layer.scale || Math.round(1e4 * (height ? height / high : size / Math.max(width, high))) / 1e4;
    const centred = inner => `<g transform="translate(${-(x + width / 2).toFixed(3)} ${-(y + (stand ? high : high / 2)).toFixed(3)})">${inner}</g>`;
    const below = outline && layer.draw[0] !== '*' ? silhouette(outlineOf, Math.round(2000 * outline / scale) / 1000) : '';
    const all = place(...at, scale, centred(below + shapes), turn, flip);
    return alpha ? `<g opacity="${alpha}">${all}</g>` : all;
  }
}

function save(out, name, { view, shapes }) {
  const file = path.join(out, `${name}.svg`);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, `<svg xmlns="http://www.w3.org/2000/svg" width="${view[2]}" height="${view[3]}" viewBox="${view.join(' ')}">${shapes}</svg>\n`);
}

// What a costume dyes is also worn: hero/sword/cape becomes hero/sword/cape_2, with its outline and its looks.
function dress(out, parts, variant, colour, adornment) {
  for (const part of parts) {
    const [folder, name] = [path.join(out, path.dirname(part)), path.basename(part)];
    for (const file of fs.readdirSync(folder)) {
      const look = file.match(`^${name}(|-[a-z]+)\\.svg$`);
      if (!look) continue;
      const added = look[1] === '-outline' ? '' : adornment;  // it brings its own
      const drawing = fs.readFileSync(path.join(folder, file), 'utf8').replace('</svg>', `${added}</svg>`);
      fs.writeFileSync(path.join(folder, `${name}_${variant}${look[1]}.svg`), recolour(drawing, colour));
    }
  }
}

const [drawings, out] = process.argv.slice(2);
if (!out) {
  console.error('usage: node compose.js OWN_DRAWINGS OUT');
  process.exit(2);
}
const composer = new Composer(drawings);
for (const file of fs.readdirSync(path.join(__dirname, 'recipes')).sort()) composer.read(`recipes/${file}`);
fs.rmSync(out, { recursive: true, force: true });
fs.cpSync(drawings, out, { recursive: true });
for (const [name, recipe] of composer.recipes) {
  save(out, name, composer.sprite(name));
  for (const only of asList(recipe.parts))
    if (only === 'body' || recipe[only === 'crown' ? 'crown' : 'feet']) save(out, `${name}-${only}`, composer.compose({ ...recipe, only }));
  dress(out, asList(recipe.worn), name.split('_').pop(), recipe.colour, recipe.adorned ? composer.sprite(recipe.adorned).shapes : '');
}
