// Breaks lines of data that are longer than 160 letters, where a member begins: node tools/content/format.mjs [--check] [FILE...]
// Shorter lines stay as they were written. With --check it only tells which ones are too long.
import fs from 'fs';
import { list } from './files.mjs';

const LONGEST = 160, STEP = 2;

/** What stands in a line: { key, value, after }, and in place of `value` a container's { open, items, close }. One that ends further down
    has no `close`; the end of one from further up goes `after` what stands before it. */
function parse(line) {
  const tokens = line.match(/"(?:[^"\\]|\\.)*"|[{}[\],:]|[^\s"{}[\],:]+/g);
  const isEnd = () => '}]'.includes(tokens[0] ?? '}');
  const items = () => {
    const all = [];
    while (!isEnd()) {
      const item = { key: '', value: tokens.shift(), after: '' };
      if (tokens[0] === ':') [item.key, item.value] = [`${item.value}${tokens.shift()} `, tokens.shift() ?? ''];
      if ('{['.includes(item.value || '-')) Object.assign(item, { open: item.value, items: items(), close: tokens.shift() ?? '' });
      if (tokens[0] === ',') item.after = tokens.shift();
      all.push(item);
    }
    return all;
  };
  const all = items();
  for (; tokens.length; all.push(...items())) {
    const end = tokens.shift() + (tokens[0] === ',' ? tokens.shift() : '');
    if (all.length) all.at(-1).after += ` ${end}`;
    else all.push({ key: '', value: end, after: '' });
  }
  return all;
}

/** A blank stands inside of braces, and of brackets around them. */
const gap = item => (item.open === '{' || item.items[0]?.open === '{' ? ' ' : '');
const begin = item => item.key + item.open + (item.items.length ? gap(item) : '');
const end = item => (item.close && item.items.length ? gap(item) : '') + item.close + item.after;
const flat = item => (item.open ? begin(item) + item.items.map(flat).join(' ') + end(item) : item.key + item.value + item.after);

/** Adds items to the last line, or to new ones where it is full; `rest` letters follow the last item. */
function fill(items, indent, lines, rest, isList) {
  items.forEach((item, index) => {
    const text = flat(item), follows = index === items.length - 1 ? rest : 0, gap = index ? ' ' : '';
    const fits = (column, text) => column + text.length + follows <= LONGEST;
    if (fits(lines.at(-1).length, gap + text)) { lines[lines.length - 1] += gap + text; return; }
    const isParted = item.items?.length && !fits(indent, text);
    if (index && !(isParted && isList && fits(lines.at(-1).length, gap + begin(item) + flat(item.items[0])))) lines.push(' '.repeat(indent));
    else lines[lines.length - 1] += gap;
    if (!isParted) { lines[lines.length - 1] += text; return; }
    lines[lines.length - 1] += begin(item);
    fill(item.items, indent + STEP, lines, end(item).length + follows, item.open === '[');
    lines[lines.length - 1] += end(item);
  });
}

function broken(line) {
  if (line.length <= LONGEST) return [line];
  const indent = line.match(/^ */)[0];
  const [, data, comment] = line.match(/^((?:"(?:[^"\\]|\\.)*"|[^"/])*)(?:\/\/ *(.*))?$/);
  const lines = [];
  for (const word of comment?.split(' ') ?? []) {
    if (!lines.length || lines.at(-1).length + 1 + word.length > LONGEST) lines.push(`${indent}//`);
    lines[lines.length - 1] += ` ${word}`;
  }
  if (data.trim()) {
    lines.push(indent);
    fill(parse(data), indent.length, lines, 0, false);
  }
  return lines;
}

const isCheck = process.argv[2] === '--check';
const named = process.argv.slice(isCheck ? 3 : 2);
let isFine = true;
for (const file of named.length ? named : ['assets', 'tests'].flatMap(folder => list(folder, '.json').map(name => `${folder}/${name}.json`))) {
  const lines = fs.readFileSync(file, 'utf8').split('\n'), all = lines.map(broken), done = all.flat().join('\n');
  if (done === lines.join('\n')) continue;
  isFine = false;
  if (isCheck) console.error(`${file}:${lines.findIndex((line, index) => all[index].join('\n') !== line) + 1}: longer than ${LONGEST} letters`);
  else fs.writeFileSync(file, done);
}
if (isCheck && !isFine) throw new Error('node tools/content/format.mjs breaks these lines');
