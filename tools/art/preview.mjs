// Draws all preview pictures into build/preview: node tools/art/preview.mjs
import fs from 'fs';
import path from 'path';
import { execFileSync } from 'child_process';
import { PREVIEW, ROOT, art, between, json, picture, puppet } from './puppet.mjs';
import { frame, room } from './scene.mjs';

execFileSync('tools/setup', ['tools/art/packages.txt'], { stdio: 'inherit' });

const poses = json('characters/poses.json').poses, colours = json('palette.json');
const out = PREVIEW;
fs.mkdirSync(out, { recursive: true });
const png = (name, svg) => execFileSync('rsvg-convert', ['-o', path.join(out, name + '.png')], { input: svg });
const ui = (name, x, y, size = 1) => `<g transform="translate(${x} ${y}) scale(${size})">${art(`ui/${name}.svg`)}</g>`;
const word = (text, x, y, size = 26, fill = colours.ink) => `<text x="${x}" y="${y}" font-family="Andika" font-weight="bold" font-size="${size}" text-anchor="middle" fill="${fill}">${text}</text>`;
const sheet = (w, h, scale, body, back = colours.ice) => `<svg xmlns="http://www.w3.org/2000/svg" width="${w * scale}" height="${h * scale}" viewBox="0 0 ${w} ${h}"><path d="M0 0H${w}V${h}H0Z" fill="${back}"/>${body}</svg>`;
const both = (row, cell) => ['kivo', 'mibu'].map((name, r) => row.map((item, i) => cell(name, item, i * 360 + 190, r * 490 + 470)).join('')).join('');

const snack = { hand: { picture: 'cookie', size: 56, anchor: [16, 20] } };
const acts = ['idle', 'eat1', 'eat2', 'talk1', 'talk2', 'happy', 'sad', 'dragged', 'wave', 'sit'];
png('poses', sheet(3600, 1010, 0.5, both(acts, (name, pose, x, y) =>
  puppet(name, poses[pose], { x, y: y - (pose === 'dragged' ? 40 : 0), shadow: pose !== 'dragged', hold: pose.startsWith('eat') ? snack : undefined })) +
  acts.map((a, i) => word(a, i * 360 + 190, 1000, 34)).join('')));

const looks = [['tee', 'cap'], ['overall', 'bow'], ['baker', 'sun-hat'], [undefined, 'top-hat'], ['tee', 'flower'], ['doctor', 'graduate']];
png('outfits', sheet(2160, 1010, 0.6, both(looks, (name, [outfit, hat], x, y) => puppet(name, poses[x % 720 < 360 ? 'idle' : 'talk1'], { x, y, outfit, hat }))));

const faces = [['smile', ''], ['closed', 'half'], ['small', ''], ['wide', ''], ['round', ''], ['chew', 'closed'], ['wide', 'happy'], ['sad', 'half']];
png('faces', sheet(2240, 560, 0.6, ['kivo', 'mibu'].map((name, r) => faces.map(([mouth, lids], i) =>
  `<svg x="${i * 280}" y="${r * 280}" width="270" height="270" viewBox="${r ? '40 110 340 220' : '60 50 300 220'}">${puppet(name, { mouth: { art: mouth }, lids: { art: lids } }, { x: r ? 204 : 200, y: r ? 472 : 440, shadow: false })}</svg>`).join('')).join('')));

const step = i => poses[`walk${i + 1}`];
png('walk', sheet(2880, 1000, 0.55, both([0, 1, 2, 3, 4, 5, 6, 7], (name, i, x, y) => puppet(name, step(i), { x, y }))));
for (let i = 0; i < 8; i++) png(`step${i}`, sheet(900, 560, 0.5, puppet('kivo', step(i), { x: 230, y: 520, outfit: 'tee' }) + puppet('mibu', step((i + 3) % 8), { x: 640, y: 520, hat: 'top-hat' })));
const steps = [...Array(8).keys()].map(i => path.join(out, `step${i}.png`));
execFileSync('convert', ['-delay', '9', '-loop', '0', ...steps, path.join(out, 'walk.gif')]);
steps.forEach(f => fs.unlinkSync(f));

png('living', frame(room('living') + puppet('kivo', poses.talk1, { x: 330, y: 690, size: 0.72 }) + puppet('mibu', poses.sit, { x: 735, y: 500, size: 0.72, flip: true, shadow: false })));
png('living-other-sofa', frame(room('living', { sofa: 'sofa/mushroom' }) + puppet('kivo', poses.sit, { x: 560, y: 494, size: 0.72, outfit: 'tee', shadow: false }) +
  puppet('mibu', poses.eat2, { x: 960, y: 690, size: 0.72, flip: true, hat: 'crown', hold: { hand: { picture: 'doughnut', size: 60, anchor: [16, 18] } } })));
const front = art('rooms/beach/front.svg');
png('beach', frame(room('beach').replace(front, '') + puppet('kivo', poses.highfive, { x: 430, y: 660, size: 0.8, hat: 'cap' }) +
  puppet('mibu', poses.highfive, { x: 664, y: 660, size: 0.8, flip: true, outfit: 'tee' }) + front));

png('title', frame(room('title') + ui('logo', 316, 10) + puppet('kivo', poses.wave, { x: 290, y: 676, size: 0.88 }) +
  puppet('mibu', poses.wave, { x: 1020, y: 680, size: 0.88, flip: true }) + ui('button/play', 544, 478, 1.5)));

const games = [['Letters', 'pencil', 'sun'], ['Colours', 'crayon', 'teal'], ['Pairs', 'teddy-bear', 'sky'], ['Sorting', 'basket', 'grass'],
  ['Tangram', 'puzzle-piece', 'mibu-lilac'], ['Seek', 'magnifying-glass-tilted-left', 'mint'], ['Music', 'drum', 'amber'], ['Mazes', 'compass', 'pink']];
png('menu', frame(['sky', 'clouds', 'planet'].map(l => art(`rooms/title/${l}.svg`)).join('') + games.map(([name, icon, back], i) =>
  `<g transform="translate(${322 + i % 4 * 232} ${124 + (i >> 2) * 252}) scale(.88)"><path d="M8 40q0 -32 32 -32H200q32 0 32 32V188H8Z" fill="${colours[back]}"/>${art('ui/tile.svg')}${picture(icon, 120, 98, 128)}${word(name, 120, 213, 31)}</g>`).join('') +
  puppet('kivo', { ...poses.talk1, arm_far: { turn: -84, move: [14, 0] }, fore_far: -6 }, { x: 158, y: 676, size: 0.86 }) +
  ui('button/home', 28, 20, 0.75) + ui('button/settings', 1156, 20, 0.75) + [0, 1, 2, 3, 4].map(i => ui(i < 3 ? 'star' : 'star-empty', 500 + i * 58, 28, 0.45)).join('')));

const buttons = fs.readdirSync(path.join(ROOT, 'ui/button')).map(f => f.slice(0, -4));
png('ui', sheet(1260, 470, 1, buttons.map((b, i) => ui(`button/${b}`, 30 + i * 152, 24) + ui(`button/${b}`, 840 + i * 50, 390, 0.35)).join('') +
  ui('panel', 30, 200) + ui('bubble', 300, 200) + ui('tile', 570, 200) + ui('star', 840, 220) + ui('star-empty', 980, 220) + ui('ring', 1110, 220), colours.sky));

const light = c => { const v = [1, 3, 5].map(i => parseInt(c.slice(i, i + 2), 16) / 255).map(v => v <= 0.03928 ? v / 12.92 : ((v + 0.055) / 1.055) ** 2.4); return 0.2126 * v[0] + 0.7152 * v[1] + 0.0722 * v[2]; };
const ratio = (a, b) => (Math.max(light(a), light(b)) + 0.05) / (Math.min(light(a), light(b)) + 0.05);
png('palette', sheet(1260, 560, 1, Object.entries(colours).map(([name, c], i) => {
  const on = ratio(c, colours.white) > ratio(c, colours.ink) ? colours.white : colours.ink, x = 10 + i % 9 * 138, y = 10 + (i / 9 | 0) * 136;
  return `<path d="M${x + 20} ${y}h90a20 20 0 0 1 20 20v88a20 20 0 0 1 -20 20h-90a20 20 0 0 1 -20 -20v-88a20 20 0 0 1 20 -20z" fill="${c}"/>${word(name, x + 65, y + 50, 19, on)}${word(c, x + 65, y + 78, 17, on)}${word(ratio(c, on).toFixed(1), x + 65, y + 106, 17, on)}`;
}).join(''), '#E8E4EE'));
