// Makes the poses walk1 … walk8 and run1 … run8 in characters/poses.json: a planted foot moves straight back at one speed, so at that
// speed of the puppet no foot slides. Run it after changing legs or strides: node tools/art/steps.mjs. Prints the strides: units of the
// rig in a round of eight poses, which a character's template must know.
import fs from 'fs';
import path from 'path';
import { ROOT } from './puppet.mjs';

const round = x => Math.round(x * 10) / 10 + 0;
const turned = (angle, x, y) => { const a = angle * Math.PI / 180; return [x * Math.cos(a) - y * Math.sin(a), x * Math.sin(a) + y * Math.cos(a)]; };   // clockwise, y down
const wave = phase => Math.cos(phase * Math.PI / 4);

// The length of the shins, and the sole as seen from the ankle: toe, heel, how far below.
const LEGS = {
  kivo: { near: { shin: 40, toe: 48, heel: -16, sole: 26 }, far: { shin: 42, toe: 46, heel: -16, sole: 24 } },
  mibu: { near: { shin: 38, toe: 48, heel: -16, sole: 24 }, far: { shin: 38, toe: 48, heel: -16, sole: 24 } },
};
// 'ground': eighths of a round that a foot stands. 'tilt': of the foot in some of them, toes down. 'air': where the ankle is from there on,
// as [share of the reach, height, tilt]. 'bob': how deep the body is in the four phases of a step.
const GAITS = {
  walk: {
    reach: { kivo: 50, mibu: 40 }, ground: 4, tilt: { 0: -16, 3: 7, 4: 24 }, air: { 5: [-0.62, 31, 34], 6: [0.14, 26, 12], 7: [0.88, 13, -14] }, bob: [1, 7, 3, -3],
    upper: (swing, lag, twice, later) => ({ body: 4 + 1.5 * twice, head: -3 - 2.5 * later, tail: -2 + 7 * lag, ear_near: -4 * later, ear_far: 4 * later,
      arm_near: 4 + 36 * swing, fore_near: -26 + 12 * lag, arm_far: -6 - 36 * swing, fore_far: -26 - 12 * lag }),
  },
  run: {
    reach: { kivo: 60, mibu: 48 }, ground: 3, tilt: { 0: -10, 2: 8, 3: 34 }, air: { 4: [-1.2, 34, 58], 5: [-0.45, 46, 44], 6: [0.5, 36, 10], 7: [1.15, 18, -16] }, bob: [5, 10, 0, -14],
    upper: (swing, lag, twice, later) => ({ body: 13 + 2 * twice, head: -9 - 3 * later, tail: 14 + 8 * lag, ear_near: -16 - 5 * later, ear_far: 12 + 5 * later,
      arm_near: 6 + 58 * swing, fore_near: -74 + 14 * lag, arm_far: -8 - 58 * swing, fore_far: -74 - 14 * lag }),
  },
};

/** Turn and move of a leg and turn of its foot; 'phase' counts eighths from the moment when the foot comes down. */
function leg({ shin, toe, heel, sole }, { ground, tilt, air }, reach, phase, bob) {
  let x, y, lean;
  if (phase <= ground) {
    lean = tilt[phase] ?? 0;
    const [px, py] = turned(lean, lean < 0 ? heel : toe, sole);           // the point that touches the floor stays where a flat foot would have it
    x = reach * (1 - 2 * phase / ground) + (lean < 0 ? heel : toe) - px;
    y = sole - py;
  } else {
    const [share, height, turn] = air[phase];
    [x, y, lean] = [share * reach, -height, turn];
  }
  const turn = -Math.asin(Math.max(-0.62, Math.min(0.62, x * 0.55 / shin))) * 180 / Math.PI, [rx, ry] = turned(turn, 0, shin);
  return [{ turn: round(turn), move: [x - rx, y + shin - ry - bob] }, round(lean - turn)];
}

function legs(name, gait, phase) {
  const out = {};
  for (const [side, shift, inwards] of [['near', 0, 16], ['far', 4, -16]]) {          // the feet tread one line, else every other step looks short
    const [upper, foot] = leg(LEGS[name][side], gait, gait.reach[name], (phase + shift) % 8, gait.bob[phase % 4]);
    out[`leg_${side}`] = { turn: upper.turn, move: [round(upper.move[0] + inwards), round(upper.move[1])] };
    out[`foot_${side}`] = foot;
  }
  return out;
}

const file = path.join(ROOT, 'characters/poses.json');
let text = fs.readFileSync(file, 'utf8');
for (const [name, gait] of Object.entries(GAITS)) {
  for (let phase = 0; phase < 8; ++phase) {
    const upper = gait.upper(wave(phase), wave(phase - 1), Math.sin(phase * Math.PI / 2), Math.sin((phase - 1) * Math.PI / 2));
    const pose = { root: { move: [0, gait.bob[phase % 4]] }, ...Object.fromEntries(Object.entries(upper).map(([part, turn]) => [part, round(turn)])),
      ...legs('kivo', gait, phase), only: { mibu: legs('mibu', gait, phase) } };
    const line = `  "${name}${phase + 1}": ${JSON.stringify(pose)},\n`, old = new RegExp(`  "${name}${phase + 1}":.*\n`);
    text = old.test(text) ? text.replace(old, line) : text.replace('  "eat1"', line + '  "eat1"');
  }
  console.log(name, Object.entries(gait.reach).map(([hero, reach]) => `${hero} ${16 * reach / gait.ground}`).join(', '));
}
JSON.parse(text);
fs.writeFileSync(file, text);
