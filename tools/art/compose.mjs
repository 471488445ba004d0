// node tools/art/compose.mjs FOLDER OUT: makes drawings of several others, from the recipes in a folder, as SVG files.
// A drawing has a "size" [width, height] and "layers" from back to front:
//   { "art": "rooms/title/sky" }                                              one of ours, where it was drawn
//   { "picture": "house", "at": [x, y], "size": 90, "turn": 10, "flip": true }        of the set
//   { "hero": "kivo", "pose": "wave", "at": [x, y], "size": 0.8, "flip": true, "outfit": "tee", "hat": "crown" }       on the feet
import fs from 'fs';
import path from 'path';
import { art, json, picture, puppet } from './puppet.mjs';

const [folder, out] = process.argv.slice(2), { poses } = json('characters/poses.json');
const draw = layer => {
  const { at: [x, y] = [0, 0], size, ...rest } = layer;
  if (layer.art) return art(`${layer.art}.svg`);
  if (layer.picture) return picture(layer.picture, x, y, size, rest);
  if (!poses[layer.pose ?? 'idle']) throw new Error(`no pose "${layer.pose}"`);
  return puppet(layer.hero, poses[layer.pose ?? 'idle'], { x, y, size, ...rest });
};
for (const file of fs.readdirSync(folder))
  for (const [name, { size: [width, height], layers }] of Object.entries(JSON.parse(fs.readFileSync(path.join(folder, file), 'utf8').replace(/^\s*\/\/.*$/gm, '')))) {
    const to = path.join(out, `${name}.svg`);
    fs.mkdirSync(path.dirname(to), { recursive: true });
    fs.writeFileSync(to, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${layers.map(draw).join('')}</svg>\n`);
  }
