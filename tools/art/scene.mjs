// Stacks a room's layers: room('living', { sofa: 'sofa/stripes' }) returns SVG text.
// Command line: node tools/art/scene.mjs living OUT.svg
import fs from 'fs';
import { art, json, picture, puppet } from './puppet.mjs';

export function room(name, swaps = {}) {
  return json(`rooms/${name}/room.json`).layers.map(l =>
    l.picture ? picture(l.picture, ...l.at, l.size, l) : art(`rooms/${name}/${swaps[l.slot] ?? l.art}.svg`)).join('\n');
}
export const frame = (body, w = 1280, h = 720) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}" width="${w}" height="${h}">\n${body}\n</svg>\n`;

if (process.argv[1].endsWith('scene.mjs')) {
  const [name, out] = process.argv.slice(2), poses = json('characters/poses.json').poses;
  fs.writeFileSync(out, frame(room(name) + puppet('kivo', poses.talk1, { x: 440, y: 676, size: 0.8 }) + puppet('mibu', poses.idle, { x: 830, y: 680, size: 0.8, flip: true })));
}
