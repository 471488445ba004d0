// Composes a character from its rig, a pose, an outfit and a hat; returns SVG text.
// Every part file is drawn in place (shared canvas), so a part needs no offset: only turns about its pivot.
import fs from 'fs';
import path from 'path';
import { fileURLToPath } from 'url';

const PROJECT = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../..');
export const ROOT = path.join(PROJECT, 'assets/art');
export const PREVIEW = path.join(PROJECT, 'build/preview');
export const ICONS = path.join(PROJECT, 'node_modules/@iconify-json/fluent-emoji-flat/icons.json');
let icons;
const cache = new Map();

/** Where drawings are looked for. */
export const FOLDERS = [ROOT];
const read = file => fs.readFileSync(FOLDERS.map(folder => path.join(folder, file)).find(fs.existsSync) ?? path.join(ROOT, file), 'utf8');

export const json = file => JSON.parse(fs.readFileSync(path.join(ROOT, file), 'utf8'));

/** The drawing inside an SVG file, without its <svg> frame. */
export function art(file) {
  if (!cache.has(file)) {
    cache.set(file, read(file).replace(/^[\s\S]*?<svg[^>]*>/, '').replace(/<\/svg>\s*$/, '').trim());
  }
  return cache.get(file);
}

/** Its frame: left, top, width, height. */
export const frame = file => read(file).match(/viewBox="([^"]*)"/)[1].split(' ').map(Number);

/** A picture of the emoji set, or one of ours that stands beside them: `size` wide, its point `anchor` (0..32) placed on x, y. */
export function picture(name, x, y, size, { anchor = [16, 16], flip = false, turn = 0 } = {}) {
  icons ??= JSON.parse(fs.readFileSync(ICONS, 'utf8'));
  const icon = icons.icons[name] ?? icons.icons[icons.aliases[name]?.parent];
  const body = icon?.body ?? art(`pictures/${name}.svg`);
  const s = size / 32;
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${flip ? -s : s} ${s}) translate(${-anchor[0]} ${-anchor[1]})">${body}</g>`;
}

/**
 * pose: { part: { turn, move:[x,y], scale:[x,y], art, order } | number }; options: x, y (ground point), size, flip, outfit, hat, hold, shadow,
 * and of: a part that is drawn alone, with what hangs on it.
 * A part's `art` picks one of its looks, "" hides it.
 */
export function puppet(name, pose = {}, { x = 0, y = 0, size = 1, flip = false, outfit, hat, hold, of, shadow = !of } = {}) {
  const dir = `characters/${name}`;
  const rig = json(`${dir}/rig.json`);
  const own = pose.only?.[name] ?? {};
  const change = part => {
    const a = own[part] ?? pose[part] ?? {};
    return typeof a === 'number' ? { turn: a } : a;
  };
  const local = part => {
    const [px, py] = rig.parts[part].pivot, { turn = 0, move = [0, 0], scale = [1, 1] } = change(part);
    if (!turn && !move[0] && !move[1] && scale[0] === 1 && scale[1] === 1) return '';
    return `translate(${px + move[0]} ${py + move[1]}) rotate(${turn}) scale(${scale}) translate(${-px} ${-py}) `;
  };
  const world = part => (rig.parts[part].parent ? world(rig.parts[part].parent) : '') + local(part);

  const isDrawn = part => !of || part === of || (rig.parts[part].parent && isDrawn(rig.parts[part].parent));

  const layers = [];
  for (const [part, def] of Object.entries(rig.parts)) {
    if (!isDrawn(part)) continue;
    const look = change(part).art ?? def.art;
    const order = change(part).order ?? def.order;
    const put = (order, body) => layers.push([order, `<g transform="${world(part)}">${body}</g>`]);
    if (look && !(hat && def.underHat === false)) put(order, art(`${dir}/${def.looks ? `${part}/` : ''}${look}.svg`));
    const cloth = outfit && `${dir}/clothes/${outfit}/${part}.svg`;
    if (cloth && fs.existsSync(path.join(ROOT, cloth))) put(order + 0.5, art(cloth));
  }
  const hang = (slot, body) => layers.push([rig.slots[slot].order, `<g transform="${world(rig.slots[slot].part)}">${body}</g>`]);
  if (hat) {
    const h = json('characters/hats.json').hats[hat], s = rig.slots.hat;
    hang('hat', picture(h.picture, s.at[0], s.at[1], s.width * h.width, { anchor: h.seat, flip: h.flip, turn: (s.turn ?? 0) + (h.turn ?? 0) }));
  }
  if (hold) for (const [slot, what] of Object.entries(hold)) {
    const s = rig.slots[slot];
    hang(slot, picture(what.picture, s.at[0], s.at[1], what.size ?? 70, { anchor: what.anchor, turn: what.turn, flip: what.flip }));
  }
  layers.sort((a, b) => a[0] - b[0]);
  const [gx, gy] = rig.ground;
  if (shadow) layers.unshift([0, `<ellipse cx="${gx}" cy="${gy}" rx="${rig.shadow}" ry="${rig.shadow / 7}" fill="#321B41" opacity=".16"/>`]);
  return `<g transform="translate(${x} ${y}) scale(${flip ? -size : size} ${size}) translate(${-gx} ${-gy})">\n${layers.map(l => l[1]).join('\n')}\n</g>`;
}

const full = p => { const { turn = 0, move = [0, 0], scale = [1, 1], ...rest } = typeof p === 'number' ? { turn: p } : p ?? {}; return { turn, move, scale, ...rest }; };

/** The pose between a and b; t 0..1. Looks (art, order) change at the key. */
export function between(a, b, t) {
  const mix = (x, y) => x + (y - x) * t, out = {};
  for (const part of new Set([...Object.keys(a), ...Object.keys(b)])) {
    if (part === 'only') continue;
    const p = full(a[part]), q = full(b[part]);
    out[part] = { ...p, turn: mix(p.turn, q.turn), move: p.move.map((v, i) => mix(v, q.move[i])), scale: p.scale.map((v, i) => mix(v, q.scale[i])) };
  }
  return out;
}
