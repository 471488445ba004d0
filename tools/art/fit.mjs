// Sets the viewBox of every part to its drawn area (2 units of air; room layers end at the room's edge). Run after editing: node tools/art/fit.mjs [folder]
import fs from 'fs';
import path from 'path';
import { execFileSync } from 'child_process';
import { ROOT } from './puppet.mjs';

execFileSync('tools/setup', ['tools/art/packages.txt'], { stdio: 'inherit' });

const walk = d => fs.readdirSync(d, { withFileTypes: true }).flatMap(e => e.isDirectory() ? walk(path.join(d, e.name)) : e.name.endsWith('.svg') ? [path.join(d, e.name)] : []);
for (const file of walk(path.join(ROOT, process.argv[2] ?? 'characters'))) {
  const text = fs.readFileSync(file, 'utf8');
  const probe = text.replace(/viewBox="[^"]*"/, 'viewBox="-200 -200 1800 1800" width="1800" height="1800"');
  const png = execFileSync('rsvg-convert', [], { input: probe, maxBuffer: 1e8 });
  const box = execFileSync('convert', ['png:-', '-alpha', 'extract', '-bordercolor', 'black', '-border', '1', '-format', '%@', 'info:'], { input: png }).toString().match(/-?\d+/g).map(Number);
  let [x, y, right, bottom] = [box[2] - 203, box[3] - 203, box[2] + box[0] - 199, box[3] + box[1] - 199];
  if (file.includes('/rooms/')) [x, y, right, bottom] = [Math.max(x, 0), Math.max(y, 0), Math.min(right, 1280), Math.min(bottom, 720)];
  const view = `${x} ${y} ${right - x} ${bottom - y}`;
  const next = text.replace(/viewBox="[^"]*"/, `viewBox="${view}"`);
  if (next !== text) { fs.writeFileSync(file, next); console.log(path.relative(ROOT, file), view); }
}
