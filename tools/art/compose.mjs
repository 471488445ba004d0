// node tools/art/compose.mjs FOLDER... OUT: makes drawings from the sheets and recipes in these folders, as SVG files.
// A sheet, feedfish.svg, holds many small drawings: <svg id="fin" viewBox="..."> in it becomes feedfish/fin. Place and size in the sheet don't
// matter. What several have in common is said once, in its <defs>, and drawn by <use href="#frame" fill="..."/>. A fill or stroke of the sheet
// itself counts for all of them.
// A recipe, memory.json, makes drawings of several others. Each has a "size" [width, height], or [left, top, width, height], and "layers" from back to front:
//   { "card": "sky", "spot": "ice", "floor": "grass" }                        the ground of an item of the menu, in colours of the palette
//   { "disc": "grass", "at": [x, y], "size": 90 }                              a round patch
//   { "art": "rooms/title/sky" }                                              one of ours, where it was drawn
//   { "art": "menu/bulb", "at": [x, y], "size": 90, "turn": 10, "flip": true }        or elsewhere, as wide as its size
//   { "art": "memory/stone", "about": [200, 360], "scale": [1, 0.8], "turn": 5 }       or there, but changed about a point of it, which may also go "at" another place
//   { "picture": "house", "at": [x, y], "size": 90, "turn": 10, "flip": true }        of the set
//   { "art": "icecream/ball-fringe", "in": { "white": "pink" } }              with other colours in place of its own; "in": "ice" makes an empty shape of it
//   { "art": "icecream/flavours-mint", "within": "icecream/ball-mask" }       cut to the shape of another
//   { "hero": "kivo", "pose": "wave", "at": [x, y], "size": 0.8, "flip": true, "outfit": "tee", "hat": "crown" }       on the feet; "of": "head" draws only that
import fs from 'fs';
import path from 'path';
import { FOLDERS, art, frame, json, picture, puppet } from './puppet.mjs';

const folders = process.argv.slice(2, -1), out = process.argv.at(-1), { poses } = json('characters/poses.json');
const colours = json('palette.json'), names = Object.fromEntries(Object.entries(colours).map(([name, colour]) => [colour, name])), CORNERS = 'a20 20 0 0 1 -20 20H20a20 20 0 0 1 -20 -20';
/** 212 x 164, as the frames of the menu's tiles show it. */
const card = ({ card, spot, floor }) => `<path d="M34 0H178a34 34 0 0 1 34 34V144${CORNERS}V34A34 34 0 0 1 34 0Z" fill="${colours[card]}"/>` +
  (spot ? `<circle cx="106" cy="82" r="68" fill="${colours[spot]}"/>` : '') +
  (floor ? `<path d="M0 130C60 110 152 110 212 130V144${CORNERS}Z" fill="${colours[floor]}"/>` : '');
const placed = ({ art: name, at: [x, y], size, turn = 0, flip }) => {
  const [left, top, width, height] = frame(`${name}.svg`), scale = size / width;
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${flip ? -scale : scale} ${scale}) translate(${-left - width / 2} ${-top - height / 2})">${art(`${name}.svg`)}</g>`;
};
const changed = ({ art: name, about: [x, y], at = [x, y], scale = [1, 1], turn = 0 }) =>
  `<g transform="translate(${at}) rotate(${turn}) scale(${scale}) translate(${-x} ${-y})">${art(`${name}.svg`)}</g>`;
const dyed = (body, dye = {}) => body.replace(/(?<==")#\w{6}(?=")/g, own => colours[dye[names[own.toUpperCase()]] ?? dye] ?? own);
const cut = (body, shape) => shape ? `<clipPath id="shape">${art(`${shape}.svg`)}</clipPath><g clip-path="url(#shape)">${body}</g>` : body;
const draw = layer => cut(dyed(plain(layer), layer.in), layer.within);
const plain = layer => {
  const { at: [x, y] = [0, 0], size, ...rest } = layer;
  if (layer.card) return card(layer);
  if (layer.disc) return `<circle cx="${x}" cy="${y}" r="${size / 2}" fill="${colours[layer.disc]}"/>`;
  if (layer.about) return changed(layer);
  if (layer.art) return layer.at ? placed(layer) : art(`${layer.art}.svg`);
  if (layer.picture) return picture(layer.picture, x, y, size, rest);
  if (!poses[layer.pose ?? 'idle']) throw new Error(`no pose "${layer.pose}"`);
  return puppet(layer.hero, poses[layer.pose ?? 'idle'], { x, y, size, ...rest });
};
const write = (name, box, body, look = '') => {
  if (/"[^"]*(NaN|undefined)/.test(body)) throw new Error('a layer lacks a number, or has a colour that is not in the palette');
  const to = path.join(out, `${name}.svg`);
  fs.mkdirSync(path.dirname(to), { recursive: true });
  fs.writeFileSync(to, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}"${look}>${body}</svg>\n`);
};
const unpack = (name, sheet) => {
  const look = (sheet.match(/<svg[^>]*>/)[0].match(/ (fill|stroke)[-\w]*="[^"]*"/g) ?? []).join('');
  const common = Object.fromEntries([...sheet.matchAll(/<(\w+) id="([^"]+)"([^>]*)\/>/g)].map(([, kind, id, rest]) => [id, [kind, rest]]));
  const used = (_, id, look) => {
    if (!common[id]) throw new Error(`there is no "${id}" to use`);
    return `<${common[id].join('')}${look}/>`;
  };
  const drawings = [...sheet.matchAll(/<svg id="([^"]+)"[^>]* viewBox="([^"]+)"[^>]*>([^]*?)<\/svg>/g)];
  if (drawings.length !== sheet.match(/<svg\b/g).length - 1) throw new Error('each drawing begins with <svg id="..." viewBox="...">');
  for (const [, id, box, body] of drawings) write(`${name}/${id}`, box, body.replace(/<use href="#([^"]+)"([^>]*)\/>/g, used).trim(), look);
};
const files = ending => folders.flatMap(folder => fs.readdirSync(folder, { recursive: true }).filter(file => file.endsWith(ending)).map(file => (
  [file.slice(0, -ending.length), fs.readFileSync(path.join(folder, file), 'utf8'), path.join(folder, file)])));
/** What goes wrong in it is told in one line. */
const making = (place, work) => {
  try { return work(); } catch (fault) { console.error(`${place}: ${fault.message}`); process.exit(1); }
};
// What has no recipe any more is gone, too; the pictures of the set have a maker of their own.
for (const folder of fs.existsSync(out) ? fs.readdirSync(out) : []) if (folder !== 'pictures') fs.rmSync(path.join(out, folder), { recursive: true });
for (const [name, text, file] of files('.svg')) making(file, () => unpack(name, text));
FOLDERS.push(out);
for (const [, text, file] of files('.json'))
  for (const [name, { size, layers }] of Object.entries(making(file, () => JSON.parse(text.replace(/^\s*\/\/.*$/gm, '')))))
    making(`${file}: ${name}`, () => write(name, [0, 0, ...size].slice(-4).join(' '), layers.map(draw).join('')));
