// node tools/art/unpack.mjs FOLDER [NAME…]: writes pictures of the set as SVG files, all of them when none is named.
import fs from 'fs';
import path from 'path';
import { fileURLToPath } from 'url';
import { ICONS } from './puppet.mjs';

const { icons, aliases = {}, width = 32, height = 32 } = JSON.parse(fs.readFileSync(ICONS, 'utf8'));
const [folder, ...names] = process.argv.slice(2);
fs.mkdirSync(folder, { recursive: true });
for (const name of names.length ? names : Object.keys(icons)) {
  const icon = icons[name] ?? icons[aliases[name]?.parent];
  if (!icon) throw new Error(`no picture "${name}"`);
  fs.writeFileSync(path.join(folder, `${name}.svg`), `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${icon.width ?? width} ${icon.height ?? height}">${icon.body}</svg>\n`);
}
fs.copyFileSync(path.join(path.dirname(fileURLToPath(import.meta.url)), 'fluent-emoji.txt'), path.join(folder, 'LICENSE.txt'));
