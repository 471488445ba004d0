// node tools/content/menu.mjs OUT RECIPES: assets/items holds one file for each game, book and job on the menu. From these come the
// databases that the game reads, in OUT, and in RECIPES the pictures for the maker of drawings.
import { database, list, read, rows, write } from './files.mjs';

const [out, recipes] = process.argv.slice(2);

const islands = read('assets/recipes/menu/islands.json'), boxes = read('assets/recipes/menu/boxes.json');
const loading = read('assets/data/MinigamesLoadingAssetsConfig.json').minigameLoadingAssets.map(one => one.GameLoadingType);

// The items

/** By the beginning of their names; each kind has its templates in a folder. */
const KINDS = { Game: ['Games', 'minigames'], Book: ['Books', 'books'], MiniBook: ['MiniBook', 'books'], Job: ['Jobs', 'jobs'] };
const KEYS = ['id', 'number', 'name', 'island', 'picture', 'loading', 'stamp', 'earns', 'wonBy', 'outfit', 'isNew', 'isComingSoon'];

const items = list('assets/items', '.json').map(type => {
  const file = `assets/items/${type}.json`, item = read(file);
  const fail = fault => { throw new Error(`${file}: ${fault}`); };
  const oneOf = (key, known) => known.includes(item[key]) || fail(`"${key}" is one of ${known.join(', ')}`);
  const kind = Object.keys(KINDS).find(kind => type.startsWith(kind)) ?? fail(`begins with none of ${Object.keys(KINDS)}`);
  for (const key in item) if (!KEYS.includes(key)) fail(`there is no "${key}", but ${KEYS.join(', ')}`);
  for (const key of ['id', 'number', 'name', 'picture']) if (!item[key]) fail(`"${key}" is missing`);
  oneOf('island', Object.keys(islands).filter(island => island !== 'Main'));        // there stands the house, and no tile
  oneOf('loading', loading);
  if (item.stamp) oneOf('earns', [undefined, ...Object.keys(boxes)]);
  if (item.wonBy) oneOf('wonBy', Object.keys(boxes));
  const [stage, folder] = KINDS[kind];
  return { ...item, type, stage, template: `${folder}/${kind === 'MiniBook' ? type : type.slice(kind.length)}` };
}).sort((a, b) => a.id - b.id);
for (const key of ['id', 'number']) {
  const next = Math.max(...items.map(item => item[key])) + 1;
  for (const item of items) {
    const other = items.find(other => other !== item && other[key] === item[key]);
    if (other) throw new Error(`assets/items: ${item.type} and ${other.type} have the same ${key}; the next free one is ${next}`);
  }
}
const shown = [...items.filter(item => !item.isComingSoon), ...items.filter(item => item.isComingSoon)];

write(`${out}/data/unlockable_database.json`, database('UnlockableDatabase', 'Database', items.map(item => ({
  ID: item.id, SortingIndex: shown.indexOf(item), Lock: item.wonBy ? 'Locked' : 'Unlocked', StageType: item.stage, ContentType: item.type, Icon: `menu/items/${item.type}`,
  IsNew: item.isNew, IsComingSoon: item.isComingSoon }))));
write(`${out}/data/playable_database.json`, database('PlayableDatabase', 'Database', [{ Name: 'Items', Playables: items.filter(item => item.stamp).map(item => (
  { Type: item.type, GameRewardPointType: item.earns ?? 'MiniGame', StampSVG: item.stamp })) }]));
write(`${out}/data/gamereward_database.json`, database('GameRewardDatabase', 'Database', Object.entries(boxes).map(([type, list]) => ({
  Name: type, GameRewardPointType: type, ...list, Rewards: [
    ...items.filter(item => item.wonBy === type).map(item => ({ Type: 'Unlockable', ContentID: item.id })),
    ...(list.Rewards ?? []).map(id => ({ Type: 'ActorReward', ContentID: id }))] }))));
write(`${out}/data/job_database.json`, database('JobDatabase', 'Database', items.filter(item => item.outfit).map(({ type, outfit }) => ({
  Name: type, Type: type, Outfits: ['kivo', 'mibu'].map((hero, at) => (
    { ActorID: at + 1, ClothVectorGraph: `characters/${hero}/clothes/${outfit}/body`, ClothTexturePath: outfit })) }))));
write(`${out}/data/MinigamesLoadingScreenConfig.json`, database('MinigamesLoadingScreensConfiguration', 'minigameLoadingAnimations', items.map(item => (
  { Minigame: item.type, GameLoadingType: item.loading }))));
write(`${out}/texts/AccessibleContent.json`, `{ ${rows('Islands', Object.entries(islands).map(([type, island]) => ({
  IslandType: type, ...island, Minigames: [
    ...items.filter(item => item.island === type).map(item => ({ MinigamePath: item.template, Type: item.type })), ...(island.Minigames ?? [])] })))} }\n`);
write(`${recipes}/drawings/items.json`, JSON.stringify(Object.fromEntries(items.map(item => [`menu/items/${item.type}`, { size: [212, 164], layers: item.picture }]))));
