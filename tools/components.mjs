// Prints what scenes and templates are made of, each component with its fields and operations, as the sources say it, and writes
// build/scene.schema.json, with which editors complete those files. Run by ./run --components.
import fs from 'fs';
import path from 'path';

const FLOORS = ['engine', 'common', 'framework', 'game'];
const walk = folder => !fs.existsSync(folder) ? [] : fs.readdirSync(folder, { withFileTypes: true }).flatMap(entry => {
  const file = path.join(folder, entry.name);
  return entry.isDirectory() || fs.statSync(file).isDirectory() ? walk(file) : [file];
});
/** The parts between commas that stand in no brackets. */
const split = text => {
  const parts = [''];
  let depth = 0;
  for (const c of text) {
    if ('(<{['.includes(c)) depth++;
    if (')>}]'.includes(c)) depth--;
    if (c === ',' && !depth) parts.push('');
    else parts[parts.length - 1] += c;
  }
  return parts.map(part => part.trim()).filter(Boolean);
};
/** What stands in the brackets that open before 'at'. */
const inner = (text, at) => {
  let end = at;
  for (let depth = 1; depth && end < text.length; end++) depth += '(<'.includes(text[end]) - ')>'.includes(text[end]);
  return text.slice(at, end - 1);
};
const bare = name => name.replace(/<.*/s, '').split('::').pop();

// Reading the sources

const classes = {}, choices = {}, registered = {}, lists = {}, aliases = {}, ownWays = new Set(), includes = {};
/** Classes of one name may live in several rooms: each is known by its file, and from another file the one that it includes is meant, or the nearest. */
const classAt = (name, file) => (classes[name] ??= []).find(one => one.stem === file.replace(/\.\w+$/, ''));
const addClass = (name, file) => {
  const one = classAt(name, file) ?? { stem: file.replace(/\.\w+$/, ''), members: {}, fields: [], bases: [] };
  if (!classes[name].includes(one)) classes[name].push(one);
  return one;
};
const nearest = (name, stem, isBase) => {
  const shared = one => { let at = 0; while (at < stem.length && one.stem[at] === stem[at]) at++; return at; };
  const isIncluded = one => +(includes[stem]?.has(one.stem) ?? false);
  return (classes[name] ?? []).filter(one => one.isDescribed).sort((a, b) => isIncluded(b) - isIncluded(a) || (isBase && !!b.bases.length - !!a.bases.length) || shared(b) - shared(a))[0];
};

/** The members that a class declares, with their types and what is said of them. */
function readClasses(text, file) {
  let now, above = [];
  const outer = [];
  for (const line of text.split('\n')) {
    const note = line.match(/^\s*\/\/\/ ?(?!<)(.*)/);
    if (note) { above.push(note[1]); continue; }
    const head = line.match(/^(\s*)(?:template <.*> )?(?:class|struct) (\w+)(?: final)?(?: : [^;{]*)? \{/);
    if (head && !/\};\s*(\/\/.*)?$/.test(line)) {
      outer.push(now);
      now = addClass(head[2], file);
      now.note ??= above.join(' ');
      now.indent = head[1];
    } else if (now && line === `${now.indent}};`) now = outer.pop();
    else if (now) {
      const [, code, behind = ''] = line.match(/^(.*?)(?:\s*\/\/(?:\/<)?\s*(.*))?$/);
      const type = code.match(/^\s+(?:virtual |mutable |static |explicit )*((?:const )?[\w:]+)(<)?/);
      if (type) {
        const full = type[2] ? `${type[1]}<${inner(code, type[0].length)}>` : type[1];
        const rest = code.slice(type[0].length + (type[2] ? full.length - type[1].length - 1 : 0));
        for (const part of split(rest.replace(/;.*/, ''))) {
          const member = part.match(/^[&*]?\s*(\w+)\s*(\()?(?:\s*=\s*(.*)|\{(.*)\})?/s);
          if (member) now.members[member[1]] ??= { type: full, note: behind || above.join(' '), first: member[3] ?? member[4], takes: member[2] && inner(part, part.indexOf('(') + 1) };
        }
      }
    }
    above = [];
  }
}

for (const file of FLOORS.flatMap(walk).filter(file => /\.(h|cpp)$/.test(file)).sort((a, b) => a.endsWith('.cpp') - b.endsWith('.cpp'))) {
  const text = fs.readFileSync(file, 'utf8');
  readClasses(text, file);
  if (file.endsWith('.h')) includes[file.slice(0, -2)] = new Set([...text.matchAll(/^#include "(.*)\.h"/gm)].map(found => found[1]));
  for (const found of text.matchAll(/^[^#\n]*?\bBOOST_DESCRIBE_(?:CLASS|STRUCT)\(/gm)) {
    const [name, bases, ...members] = split(inner(text, found.index + found[0].length));
    const described = addClass(bare(name), file);
    described.isDescribed = true;
    described.bases = split(bases.slice(1, -1)).map(bare);
    described.fields = members.flatMap(group => split(group.slice(1, -1)));
  }
  for (const [, name, members] of text.matchAll(/BOOST_DESCRIBE_(?:NESTED_)?ENUM\((\w+),([^)]*)\)/g)) choices[name] ??= split(members);
  for (const [, name, members] of text.matchAll(/^#define (\w+)\(MEMBER\)((?:.*\\\n)*.*)/gm)) lists[name] = [...members.matchAll(/MEMBER\((\w+)/g)].map(one => one[1]);
  for (const [, name, list] of text.matchAll(/^\s*ENUM_TABLE\((\w+), (\w+)\)/gm)) choices[name] ??= lists[list];
  for (const [, kind, name] of text.matchAll(/^(COMPONENT|ASSET|PART)\((\w+)/gm)) registered[name] = { kind, stem: file.replace(/\.\w+$/, '') };
  for (const [, name, type] of text.matchAll(/^using (\w+) = ([\w:]+::\w+);/gm)) aliases[name] = bare(type);
  for (const [, type] of text.matchAll(/void Read\(const Value& \w+, (?:std::vector<)?([\w:]+)>?&/g)) ownWays.add(bare(type));
}

/** A class's members for data, those of its bases first. */
const membersOf = (name, stem = registered[name]?.stem ?? '', isBase = false) => {
  const own = nearest(aliases[name] ?? name, stem, isBase);
  if (!own) return {};
  const all = Object.assign({}, ...own.bases.map(base => membersOf(base, own.stem, true)));
  for (const field of own.fields) {
    const [, takes, name] = field.match(/^\(.*?\((.*)\)\) (\w+)$/s) ?? [, , field];       // "(void (bool)) Show" is one of several
    all[name.replace(/^_/, '')] = { ...own.members[name], ...(takes !== undefined && { takes }) };
  }
  return all;
};
const noteOf = name => nearest(name, registered[name].stem)?.note;
const fieldsOf = name => Object.entries(membersOf(name)).filter(([, member]) => member.takes === undefined);
const operationsOf = name => Object.entries(membersOf(name)).filter(([, member]) => member.takes !== undefined);

// The schema

const refer = name => ({ $ref: `#/definitions/${name}` });
/** What is known, beside anything else: a file may still come. */
const suggest = known => known.length ? { anyOf: [{ enum: [...new Set(known)] }, {}] } : {};
const names = (folder, ending, ...tops) => [...new Set(tops.flatMap(top => walk(path.join(top, folder)).filter(file => file.endsWith(ending))
  .map(file => path.relative(path.join(top, folder), file).slice(0, -ending.length))))].sort();
const project = JSON.parse(fs.readFileSync('assets/project.json', 'utf8'));
const definitions = {
  drawing: suggest(names('art', '.svg', 'assets', 'build/content')),
  template: suggest(names('templates', '.json', 'assets')),
  sound: suggest(names('sounds', '.ogg', 'build/content').map(name => `sounds/${name}`)),
  color: suggest(Object.keys(JSON.parse(fs.readFileSync('assets/art/palette.json', 'utf8')))),
  layer: suggest(project.layers.filter(Boolean)),
  drawingLayer: suggest(project.drawingLayers),
  operation: suggest([...new Set(Object.keys(registered).flatMap(name => operationsOf(name).map(([operation]) => operation)))].sort()),
  calls: { type: 'array', items: { type: 'object', properties: { target: {}, call: refer('operation'), with: {} }, required: ['call'], additionalProperties: false } },
};
const PLAIN = {
  bool: { type: 'boolean' }, float: { type: 'number' }, double: { type: 'number' }, int: { type: 'integer' }, string: { type: 'string' }, Event: refer('calls'),
  Color: refer('color'), Layer: refer('layer'), DrawingLayer: refer('drawingLayer'), TemplateName: refer('template'),
};

function schemaOf(type = '', field = '') {
  const name = bare(type), inside = type.includes('<') ? split(inner(type, type.indexOf('<') + 1)) : [];
  if (field === 'art' && name === 'string') return refer('drawing');
  if (PLAIN[name]) return PLAIN[name];
  if (name === 'vector' && !ownWays.has(bare(inside[0]))) return { type: 'array', items: schemaOf(inside[0]) };
  if (name === 'map' || name === 'Dictionary') return { type: 'object', additionalProperties: schemaOf(inside[1]) };
  if (name === 'Ref' && bare(inside[0]) === 'AudioClip') return refer('sound');
  if (name === 'optional') return {};
  if (name === 'Ref' || name === 'shared_ptr') return ['ASSET', 'PART'].includes(registered[bare(inside[0])]?.kind) ? refer(bare(inside[0])) : {};
  if (choices[name]) return suggest(choices[name]);
  if (ownWays.has(name) || !nearest(name, '')?.fields.length) return {};
  definitions[`record ${name}`] ??= (definitions[`record ${name}`] = {}, { type: 'object', properties: propertiesOf(name) });
  return refer(`record ${name}`);
}
const propertiesOf = name => Object.fromEntries(fieldsOf(name).map(([field, { type, note }]) => [field, { ...(note && { description: note }), ...schemaOf(type, field) }]));

const components = Object.keys(registered).filter(name => registered[name].kind === 'COMPONENT').sort();
for (const name of Object.keys(registered))
  definitions[name] = { ...(noteOf(name) && { description: noteOf(name) }), properties: propertiesOf(name),
    // Only components are closed: an asset or a record may be of a class that has more.
    ...(registered[name].kind === 'COMPONENT' && { type: 'object', additionalProperties: false }) };
definitions.object = { type: 'object', additionalProperties: false,
  properties: { template: refer('template'), set: { type: 'object' }, children: { type: 'array', items: refer('object') }, ...propertiesOf('SceneObject'),
    ...Object.fromEntries(components.map(name => [name, refer(name)])) },
  patternProperties: Object.fromEntries(components.map(name => [`^${name}#[0-9]+$`, refer(name)])) };
fs.mkdirSync('build', { recursive: true });
fs.writeFileSync('build/scene.schema.json', JSON.stringify({ $schema: 'http://json-schema.org/draft-07/schema#', ...refer('object'), definitions }));

// The text

const spoken = type => (type ?? '').replace(/\b(const|std::|KivCommon::)\s*/g, '').replace(/\bstring\b/g, 'text');
const line = (what, note) => console.log(note ? `${what.padEnd(60)} ${note}` : what);
for (const name of components) {
  line(name, noteOf(name));
  for (const [field, { type, first, note }] of fieldsOf(name)) line(`  ${field}: ${spoken(type)}${choices[bare(type ?? '')] ? ` (${choices[bare(type)].join(', ')})` : ''}${first ? ` = ${first}` : ''}`, note);
  for (const [operation, { takes, note }] of operationsOf(name)) line(`  ${operation}(${spoken(takes)})`, note);
  console.log();
}
