// Tells each class that data could make, but that neither data nor other code names: build it in, or show it on the workbench.
import fs from 'fs';
import { execFileSync } from 'child_process';
import { list } from './files.mjs';

const { classes } = JSON.parse(execFileSync('build/kivo', ['--components'], { encoding: 'utf8', maxBuffer: 1 << 28 }));
const FLOORS = ['engine', 'common', 'framework', 'game', 'tests'];
/** For each word the files that hold it. A header and its source count as one, and so does what a class does in its own. To include a class, or to
 *  make it known to data, is no use of it. */
const places = new Map(), texts = new Map();
for (const [folder, ending] of [['assets', '.json'], ...FLOORS.flatMap(floor => [[floor, '.h'], [floor, '.cpp']])])
  for (const name of list(folder, ending)) {
    const place = `${folder}/${name}`, text = fs.readFileSync(place + ending, 'utf8').replace(/^(#include|COMPONENT\(|ASSET\(|PART\().*$/gm, '');
    texts.set(place, (texts.get(place) ?? '') + text);
    for (const word of new Set(text.match(/\w+/g))) places.set(word, (places.get(word) ?? new Set()).add(place));
  }
/** Where it is made beside its own class: held by a field, a service, or in place. */
const isMadeThere = (name, place) => new RegExp(`<${name}[,>]|${name}::Instance`).test(texts.get(place));
const unused = Object.keys(classes).filter(name => {
  const all = [...places.get(name) ?? []];
  return all.length === 1 && !isMadeThere(name, all[0]);
});
if (unused.length) throw new Error(`nobody uses ${unused.map(name => `${name} (${[...places.get(name)]})`).join(', ')}`);
