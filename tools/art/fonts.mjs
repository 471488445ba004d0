// node tools/art/fonts.mjs FOLDER: gathers the font files that the game writes with, each family with its licence.
import fs from 'fs';
import path from 'path';

const ANDIKA = '/usr/share/fonts/truetype/andika';          // Debian's fonts-sil-andika
const PACKAGES = {
  'baloo-2': ['700Bold/Baloo2_700Bold.ttf', '800ExtraBold/Baloo2_800ExtraBold.ttf'],
  'jua': ['400Regular/Jua_400Regular.ttf'],
  'm-plus-rounded-1c': ['500Medium/MPLUSRounded1c_500Medium.ttf', '800ExtraBold/MPLUSRounded1c_800ExtraBold.ttf'],
  'noto-sans-sc': ['400Regular/NotoSansSC_400Regular.ttf', '700Bold/NotoSansSC_700Bold.ttf'],
  'noto-sans-tc': ['400Regular/NotoSansTC_400Regular.ttf', '700Bold/NotoSansTC_700Bold.ttf'],
  'noto-sans-thai': ['500Medium/NotoSansThai_500Medium.ttf', '700Bold/NotoSansThai_700Bold.ttf'],
};

const out = process.argv[2];
fs.rmSync(out, { recursive: true, force: true });
fs.mkdirSync(out, { recursive: true });
for (const face of ['Regular', 'Bold']) fs.copyFileSync(`${ANDIKA}/Andika-${face}.ttf`, `${out}/Andika-${face}.ttf`);
fs.copyFileSync('/usr/share/doc/fonts-sil-andika/copyright', `${out}/andika.txt`);
for (const [name, files] of Object.entries(PACKAGES)) {
  const folder = `node_modules/@expo-google-fonts/${name}`;
  for (const file of files) fs.copyFileSync(`${folder}/${file}`, path.join(out, path.basename(file)));
  fs.copyFileSync(`${folder}/LICENSE_FONT`, `${out}/${name}.txt`);
}
