// What the makers in this folder that are written in JavaScript share.
import fs from 'fs';
import path from 'path';

process.on('uncaughtException', fault => {          // what goes wrong is told in one line
  console.error(fault.message);
  process.exit(1);
});

export const read = file => {
  try { return JSON.parse(fs.readFileSync(file, 'utf8').replace(/^\s*\/\/.*$/gm, '')); } catch (fault) { throw new Error(`${file}: ${fault.message}`); }
};

/** All files below a folder that end so, without that folder and ending. */
export const list = (folder, ending) => fs.readdirSync(folder, { withFileTypes: true }).flatMap(one => (
  one.isDirectory() ? list(path.join(folder, one.name), ending).map(below => `${one.name}/${below}`)
                    : one.name.endsWith(ending) ? [one.name.slice(0, -ending.length)] : [])).sort();

export const write = (file, text) => {
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, text);
};

const line = value => JSON.stringify(value, null, 1).replace(/\n */g, ' ');
export const rows = (key, all) => `"${key}": [\n${all.map(line).join(',\n')} ]`;
export const database = (type, key, all) => `{ "type": "${type}", ${rows(key, all)} }\n`;
