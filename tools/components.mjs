// Prints what scenes and templates are made of, each component with a file that uses it, its fields and operations, and writes
// build/scene.schema.json, with which editors complete those files. The program says what there is; what it is for stands in the headers.
// Run by ./run --components [WORD]: only those whose name or note has the word.
import fs from 'fs';
import path from 'path';
import { execFileSync } from 'child_process';
import { list, read } from './content/files.mjs';

const FLOORS = ['engine', 'common', 'framework', 'game'];
const { classes, records } = JSON.parse(execFileSync('build/kivo', ['--components'], { encoding: 'utf8', maxBuffer: 1 << 28 }));

// What is said of classes and their members in the headers

const marks = {};                                           // by game/core/helpers/Attributes.h
const notes = {}, bases = {};
for (const file of FLOORS.flatMap(floor => list(floor, '.h').map(name => `${floor}/${name}.h`))) {
  let now, above = [];
  for (const line of fs.readFileSync(file, 'utf8').split('\n')) {
    const note = line.match(/^\s*\/\/\/ ?(?!<)(.*)/);
    if (note) { above.push(note[1]); continue; }
    const head = line.match(/^\s*(?:template <.*> )?(?:class|struct) (\w+)(?: final)?(?: : (?:public )?([\w:]+))?.*\{/);
    if (head) {
      [, now] = head;
      notes[now] ??= above.join(' ');
      bases[now] ??= head[2]?.split('::').pop();
    } else if (now) {
      const [, text, behind] = line.match(/^(.*?)(?:\s*\/\/(?:\/<)?\s*(.*))?$/), marked = [];
      const code = text.replace(/\b(\w+)Attribute\(([^()]*)\) */g, (_, mark, given) => { marked.push([mark, JSON.parse(`[${given}]`)]); return ''; });
      if (marked.length && !code.trim()) marks[now] = marked;
      for (const [, member] of code.matchAll(/\b_?(\w+)(?= *(?:[;,={(]|$))/g)) {
        notes[`${now}.${member}`] ??= behind || above.join(' ');
        if (marked.length) marks[`${now}.${member}`] ??= marked;
      }
    }
    above = [];
  }
}
const bare = name => name.split('::').pop();                // of a record that is named with its scope, since another one is called so, too
const noteOf = (name, member) => name && (notes[`${name}.${member}`] || noteOf(bases[name], member));
const marksOf = (name, member) => name ? marks[`${name}.${member}`] ?? marksOf(bases[name], member) : [];

// The schema

const refer = name => ({ $ref: `#/definitions/${name}` });
/** What is known, beside anything else: a file may still come. */
const suggest = known => known.length ? { anyOf: [{ enum: [...new Set(known)].sort() }, {}] } : {};
const files = (folder, ending, ...tops) => suggest(tops.map(top => path.join(top, folder)).filter(fs.existsSync).flatMap(top => list(top, ending)));
const project = read('assets/project.json');
const PLAIN = { flag: { type: 'boolean' }, number: { type: 'number' }, whole: { type: 'integer' }, text: { type: 'string' }, calls: refer('calls'),
  Color: refer('color'), Layer: refer('layer'), DrawingLayer: refer('drawingLayer'), TemplateName: refer('template') };

function schemaOf(takes, field) {
  if (field === 'art' && takes === 'text') return refer('drawing');
  if (typeof takes === 'string') return PLAIN[takes] ?? {};
  if (takes.choices) return suggest(takes.choices);
  if (takes.list) return { type: 'array', items: schemaOf(takes.list) };
  if (takes.map) return { type: 'object', additionalProperties: schemaOf(takes.map) };
  if (takes.record) return refer(`record ${takes.record}`);
  const thing = takes.thing ?? takes.part;
  return thing === 'AudioClip' ? refer('sound') : ['asset', 'part'].includes(classes[thing]?.kind) ? refer(thing) : {};
}

/** What marks add. */
const anyOf = schema => ({ anyOf: [{ type: 'array', items: schema }, schema] });
const within = (schema, least, most) => ({ allOf: [schema, { properties: { start: { minimum: least, maximum: most }, end: { minimum: least, maximum: most } } }] });
const range = (schema, minimum, maximum) => schema.items ? { ...schema, items: range(schema.items, minimum, maximum) } : { ...schema, minimum, maximum };
const templates = schema => schema.type === 'array' ? { type: 'array', items: refer('template') } : refer('template');
/** Records are named by their places; editors tell whose they are. */
const placeIn = database => schema => {
  const names = read(`assets/data/${database}_database.json`).Database.map(one => one.Name);
  return { ...schema, anyOf: [{ enum: [-1, ...names.keys()], enumDescriptions: ['none', ...names] }, {}] };
};
const MARKS = {
  Comment: (schema, comment, tooltip) => ({ ...schema, title: comment, description: tooltip }),
  EnumFlag: anyOf, EnumFlags: anyOf, Range: range, MinMaxRange: within, MinMaxIntRange: within, ResourcePath: templates, SingleResourcePath: templates,
  Minigame: () => suggest(list('assets/templates/minigames', '.json').map(name => `minigames/${name}`)),
  DifficultySettings: schema => ({ ...schema, minItems: 1 }),
  SoundInfo: schema => ({ allOf: [schema, { properties: { Sound: refer('sound') } }] }),
  SoundDatabase: schema => ({ allOf: [schema, { properties: { Db: files('data', '.json', 'assets') } }] }),
  Dialogue: placeIn('dialogues'), Bark: placeIn('barks'), PeriodicEvent: placeIn('event'),
  NodeEnum: schema => schema,
};
const marked = (schema, name, field) => marksOf(name, field).reduce((now, [mark, given]) => MARKS[mark](now, ...given), schema);
const hiddenIn = name => marks[name]?.flatMap(([, fields]) => fields) ?? [];

const describe = (note, schema) => ({ ...(note && { description: note }), ...schema });
const propertiesOf = (name, fields) => Object.fromEntries(Object.entries(fields).map(([field, { takes }]) => [field,
  { ...describe(noteOf(name, field), marked(schemaOf(takes, field), name, field)), ...(hiddenIn(name).includes(field) && { doNotSuggest: true }) }]));

const components = Object.keys(classes).filter(name => classes[name].kind === 'component');
const definitions = {
  drawing: files('art', '.svg', 'assets', 'build/content'),
  template: files('templates', '.json', 'assets'),
  sound: suggest(fs.existsSync('build/content/sounds') ? list('build/content/sounds', '.ogg').map(name => `sounds/${name}`) : []),
  color: suggest(Object.keys(read('assets/art/palette.json'))),
  layer: suggest(project.layers.filter(Boolean)),
  drawingLayer: suggest(project.drawingLayers),
  operation: suggest(Object.values(classes).flatMap(one => Object.keys(one.operations))),
  calls: { type: 'array', items: { type: 'object', properties: { target: {}, call: refer('operation'), with: {} }, required: ['call'], additionalProperties: false } },
  ...Object.fromEntries(Object.entries(records).map(([name, fields]) => [`record ${name}`, { type: 'object',
    properties: propertiesOf(bare(name), Object.fromEntries(Object.entries(fields).map(([field, takes]) => [field, { takes }]))) }])),
  // Only components are closed: an asset or a record may be of a class that has more.
  ...Object.fromEntries(Object.entries(classes).map(([name, { kind, fields }]) => [name, describe(notes[name], { properties: propertiesOf(name, fields),
    ...(kind === 'component' && { type: 'object', additionalProperties: false }) })])),
  object: { type: 'object', additionalProperties: false,
    properties: { template: refer('template'), set: { type: 'object' }, children: { type: 'array', items: refer('object') },
      ...propertiesOf('SceneObject', classes.SceneObject.fields), ...Object.fromEntries(components.map(name => [name, refer(name)])) },
    patternProperties: Object.fromEntries(components.map(name => [`^${name}#[0-9]+$`, refer(name)])) },
};
fs.writeFileSync('build/scene.schema.json', JSON.stringify({ $schema: 'http://json-schema.org/draft-07/schema#', ...refer('object'), definitions }));

// Where each is used

const used = {};                                            // the shortest file that has it: the easiest to learn from
for (const [name, text] of list('assets', '.json').map(name => [name, fs.readFileSync(`assets/${name}.json`, 'utf8')]).sort(([, a], [, b]) => a.length - b.length))
  for (const [, component] of text.matchAll(/"([A-Z]\w*)(?:#\d+)?": *{/g)) used[component] ??= `${name}.json`;

// The text

const some = names => names.slice(0, 12).join(', ') + (names.length > 12 ? ` and ${names.length - 12} more` : '');
const spoken = takes => typeof takes === 'string' ? takes : takes.choices ? `one of ${some(takes.choices)}` : takes.list ? `list of ${spoken(takes.list)}`
  : takes.map ? `named ${spoken(takes.map)}` : takes.record ?? takes.part ?? takes.thing;
const said = value => ['null', '""', '[]', '{}', undefined].includes(JSON.stringify(value)) ? '' : ` = ${JSON.stringify(value)}`;
const line = (what, note) => console.log(note ? `${what.padEnd(60)} ${note}` : what);
const word = process.argv[2]?.toLowerCase() ?? '';
for (const name of components.filter(name => `${name} ${notes[name]}`.toLowerCase().includes(word))) {
  line(name, notes[name]);
  if (used[name]) console.log(`  in ${used[name]}`);
  for (const [field, { takes, first }] of Object.entries(classes[name].fields)) line(`  ${field}: ${spoken(takes)}${takes === 'calls' ? '' : said(first)}`, noteOf(name, field));
  for (const [operation, takes] of Object.entries(classes[name].operations)) line(`  ${operation}(${takes.map(spoken).join(', ')})`, noteOf(name, operation));
  console.log();
}
