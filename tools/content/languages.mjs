// English stands where it is used. Every other language is one file, assets/languages/LANGUAGE.po.
//   node tools/content/languages.mjs               brings these files up to date with the English of today, and tells what they lack
//   node tools/content/languages.mjs --missing     only tells it
//   node tools/content/languages.mjs OUT RECIPES   writes the game's texts, words and list of languages into OUT, and what is said into RECIPES
import fs from 'fs';
import { database, list, read, write } from './files.mjs';

const FOLDER = 'assets/languages';

// English

/** All that is translated, by its id: text, say, key, its note for translators, and where the game finds it: written as a text of a
    module, said as a line, or spelled. */
const ENGLISH = {};
const add = (id, english, more) => { ENGLISH[id] = { ...(english.text ? english : { text: english }), ...more }; };
const noteOf = file => (fs.readFileSync(file, 'utf8').match(/^\/\/ .*(\n\/\/ .*)*/)?.[0] ?? '').replace(/^\/\/ /gm, '');
const addAll = (folder, more) => {
  for (const file of list(`assets/recipes/${folder}`, '.json')) {
    const path = `assets/recipes/${folder}/${file}.json`;
    for (const [key, english] of Object.entries(read(path))) add(`${folder}/${file}/${key}`, english, { key, note: noteOf(path), ...more(file, key) });
  }
};
const MENU = 'ContentLocalization/';

for (const key of list('assets/items', '.json')) add(`items/${key}`, read(`assets/items/${key}.json`).name, { key, note: 'A tile of the menu.', written: MENU, said: 'menu/items' });
addAll('texts', () => ({ written: MENU }));
const NAMES = { 'menu/names': '', 'loading/themes': 'loading/' };        // they are written, too, also where nobody says them
addAll('speech', (file, key) => ({ said: file, written: file in NAMES && MENU, title: NAMES[file] + key }));
for (const [key, english] of Object.entries(read('assets/recipes/spelling.json'))) add(`spelling/${key}`, english, {
  key, spelled: true, note: `${key > '9' ? `A word that begins with ${key}` : `Words of ${key} letters`}, without any marks on them, and what they show` });
for (const module of ['KivBase', 'KivMyCenter', 'KivGameSettings', 'KivAnalytics', 'KivAccount'])
  for (const [key, { text }] of Object.entries(parse(`assets/texts/${module}/Language/English.po`)))
    if (key) add(`${module}/${key}`, text, { key, note: 'Grown-ups read this.', written: `${module}/Language/` });

// The others

/** What a file of gettext holds, by context, or by id where there is none. */
function parse(file) {
  const all = {};
  for (const block of fs.readFileSync(file, 'utf8').split(/\n\s*\n/)) {
    const entry = { isOld: /^#, .*fuzzy/m.test(block) };
    let field;
    for (const line of block.replace(/^#~ /gm, '').split('\n')) {
      const [, name, text] = line.match(/^(?:(msg\w+) )?(".*")\s*$/) ?? [];
      if (!text) continue;
      if (name) entry[field = name] = '';
      try { entry[field] += JSON.parse(text); } catch { throw new Error(`${file}: a backslash or quote is wrong in ${line}`); }
    }
    const { msgctxt, msgid, msgstr, isOld } = entry;
    if (msgstr) all[msgctxt ?? msgid] = { english: msgid, text: msgstr, isOld };
  }
  return all;
}

/** A slip of the translator that the game would show. */
const check = (file, all) => {
  const marks = text => (text.match(/\{\d\}|\[line\]|<[^>]+>/g) ?? []).sort().join(' ');
  if (!/^Language: \S+/m.test(all['']?.text ?? '')) throw new Error(`${file}: the code of the language is missing, "Language: de\\n" at its top`);
  for (const [id, { text }] of Object.entries(all)) {
    if (!ENGLISH[id]) continue;
    if (marks(text) !== marks(ENGLISH[id].text)) throw new Error(`${file}: ${id}: "${text}" has other marks than the English text, which has ${marks(ENGLISH[id].text) || 'none'}`);
    // The texts of the menu are read line by line, as they stand.
    if (ENGLISH[id].written === MENU && text.includes('\n')) throw new Error(`${file}: ${id}: a new line is written as [line]`);
  }
  return all;
};

const LANGUAGES = Object.fromEntries(list(FOLDER, '.po').map(name => [name, check(`${FOLDER}/${name}.po`, parse(`${FOLDER}/${name}.po`))]));

/** The file of a country holds only what differs, and other scripts than ours have neither our letters nor words to spell with them. */
const tell = (name, all) => {
  const lacks = name.startsWith('English') ? [] : Object.keys(ENGLISH).filter(id => !all[id] && !/^(spelling|speech\/letters)\//.test(id));
  const old = Object.keys(ENGLISH).filter(id => all[id] && (all[id].isOld || all[id].english !== ENGLISH[id].text));
  if (lacks.length) console.log(`${name} lacks ${lacks.join(', ')}`);
  if (old.length) console.log(`${name} translates another English in ${old.join(', ')}`);
  return lacks.length + old.length;
};

const update = (name, all) => {
  const quoted = (field, text) => `${field} ${JSON.stringify(text)}\n`;
  const entry = (id, english, { text = '', isOld } = {}, before = '') => `${before}${isOld ? '#, fuzzy\n' : ''}${quoted('msgctxt', id)}${quoted('msgid', english)}${quoted('msgstr', text)}`;
  const { '': head, ...known } = all;
  const blocks = [`# Kivo World. README.md beside this file tells how to translate.\nmsgid ""\nmsgstr ""\n${head.text.replace(/.*\n/g, line => `${JSON.stringify(line)}\n`)}`];
  for (const [id, { text, note }] of Object.entries(ENGLISH)) {
    const own = known[id];
    if (own?.english && own.english !== text) own.isOld = true;
    blocks.push(entry(id, text, own, note && note.replace(/^/gm, '#. ') + '\n'));
  }
  for (const [id, own] of Object.entries(known)) if (!ENGLISH[id]) blocks.push(entry(id, own.english, own).replace(/^/gm, '#~ ').replace(/#~ $/, ''));
  write(`${FOLDER}/${name}.po`, blocks.join('\n'));
};

// What the game reads

/** Nobody speaks Thai so that a child understands it: English is said instead, and told in the books. */
const SILENT = ['Thai'];
/** They have a voice of their own, which says all lines, not only those that differ. */
const ENGLISH_TOO = ['English', 'EnglishGB'];

const make = (out, recipes) => {
  const texts = {}, languages = [];
  fs.rmSync(`${recipes}/speech`, { recursive: true, force: true });
  for (const [language, own] of Object.entries({ English: { '': { text: 'Language: en\n' } }, ...LANGUAGES })) {
    const lines = {}, spelled = { letters: [], icebreaker: [] };
    const say = (file, key, line) => { (lines[file] ??= {})[key] = line; };
    for (const [id, english] of Object.entries(ENGLISH)) {
      // What stands behind a bar in a spoken text is not written: it helps the voice.
      const [text, help] = !own[id] ? [english.text, english.say] : english.said ? own[id].text.split(' | ') : [own[id].text];
      const { key, written, said, title = key } = english, isOwn = !SILENT.includes(language) && (own[id] || ENGLISH_TOO.includes(language));
      if (written) (texts[`${written}${language}`] ??= []).push(`msgid ${JSON.stringify(title)}\nmsgstr ${written === MENU ? `"${text}"` : JSON.stringify(text)}\n`);
      if (said && isOwn) say(said, key, { text, say: help, voice: english.voice, words: english.words });
      if (!english.spelled) continue;
      for (const [word, picture, help] of text.split(', ').map(one => one.split(': '))) {
        if (!picture) throw new Error(`${FOLDER}/${language}.po: ${id}: "${word}" needs a picture behind a colon`);
        spelled[key > '9' ? 'letters' : 'icebreaker'].push({ KeyName: word, Svg: `pictures/${picture}` });
        if (isOwn) say(...(key > '9' ? ['spelling', `VO_Alphabet_Thing_${key}`] : ['icebreaker/words/all', `VO_Alphabet_Word_${word}`]), { text: word, say: help });
      }
    }
    if (language === 'English' || own['spelling/A'])
      for (const [game, words] of Object.entries(spelled)) write(`${out}/data/${game}/words/${language}.json`, database('SpriteLibrary', 'library', words));
    fs.mkdirSync(`${recipes}/speech/${language}`, { recursive: true });
    for (const [file, all] of Object.entries(lines)) write(`${recipes}/speech/${language}/${file}.json`, JSON.stringify(all, null, 1));
    languages.push({ Value: language, Enabled: true, Name: (own['KivBase/LanguageName'] ?? ENGLISH['KivBase/LanguageName']).text, Locale: own[''].text.match(/^Language: (\S+)/m)[1],
                     Books: !SILENT.includes(language) && Object.keys(ENGLISH).every(id => !id.startsWith('speech/books/') || own[id] || language === 'English') });
  }
  for (const [file, all] of Object.entries(texts)) write(`${out}/texts/${file}.po`, all.join('\n'));
  languages.sort((a, b) => a.Name.localeCompare(b.Name));
  write(`${out}/data/language_database.json`, database('LanguageDatabase', 'Database', languages).replace(', ', ', "FallBackLanguage": "English", '));
};

const [out, recipes] = process.argv.slice(2);
if (recipes) make(out, recipes);
else {
  if (!out) for (const [name, all] of Object.entries(LANGUAGES)) update(name, all);
  if (!Object.entries(LANGUAGES).filter(([name, all]) => tell(name, all)).length) console.log('No language lacks anything.');
}
