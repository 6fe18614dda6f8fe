import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import fontverter from 'fontverter';
import subsetFont from 'subset-font';
import { FAMILIES, type Family } from '../../engines/fonts/families.ts';
import { renameFont } from './renameFont.ts';

// Cuts the fonts that documents are set in from their packages, and notes in a catalogue which files there are.
// Their names carry a hash of their content: browsers may keep them for good.

const root = join(import.meta.dirname, '../..');
const served = join(root, 'static/slides/fonts');
const catalogue = join(root, 'engines/fonts/made/catalogue.json');

const range = (first: number, last: number) =>
  String.fromCodePoint(...Array.from({ length: last - first + 1 }, (_, at) => first + at));

const LETTERS: Record<Exclude<Family['letters'], 'emoji'>, string> = {
  western: [
    range(0x20, 0x7e),
    range(0xa0, 0x52f),
    range(0x1e00, 0x20cf),
    range(0x2100, 0x2265),
    range(0x25a0, 0x25ff),
    range(0xfb00, 0xfb06),
  ].join(''),
  signs: [range(0x2190, 0x23ff), range(0x2460, 0x27bf), range(0x2900, 0x2bff)].join(''),
  arabic: [
    range(0x20, 0x7e),
    range(0x600, 0x6ff),
    range(0x750, 0x77f),
    range(0x2000, 0x206f),
    range(0xfb50, 0xfdff),
    range(0xfe70, 0xfefc),
  ].join(''),
  hebrew: [range(0x20, 0x7e), range(0x591, 0x5f4), range(0xfb1d, 0xfb4f)].join(''),
  korean: [
    range(0x1100, 0x11ff),
    range(0x3000, 0x303f),
    range(0x3131, 0x318e),
    range(0xac00, 0xd7a3),
    range(0xff00, 0xffef),
  ].join(''),
};
/** Kerning, marks and what letters need to stand together; small capitals and the like are never asked for. */
const FEATURES = ['kern', 'liga', 'clig', 'calt', 'ccmp', 'locl', 'mark', 'mkmk', 'rlig'];
const FORMS = ['init', 'medi', 'fina', 'isol', 'ljmo', 'vjmo', 'tjmo'];
const STYLES = ['Regular', 'Bold', 'Italic', 'Bold Italic'];

async function make(family: Family) {
  const files = await Promise.all(
    family.faces.map(async (face, place) => {
      const source = readFileSync(join(root, 'node_modules', face));
      // Cutting would take the colours of emoji away.
      const cut =
        family.letters === 'emoji'
          ? await fontverter.convert(source, 'sfnt')
          : await subsetFont(source, LETTERS[family.letters], {
              targetFormat: 'sfnt',
              noHinting: true,
              keepFeatures: [...FEATURES, ...FORMS],
            });
      const style = STYLES[place] ?? '';
      const licence = 'See licences.txt where this file comes from.';
      const font = renameFont(Buffer.from(cut), { family: family.name, style, licence });
      const hash = createHash('sha256').update(font).digest('hex').slice(0, 10);
      const name = `${family.name} ${style}`.toLowerCase().replaceAll(' ', '-');
      writeFileSync(join(served, `${name}.${hash}.ttf`), font);
      const packed = await promisify(brotliCompress)(font, {
        // The last eight per cent would take fifty times as long.
        params: { [constants.BROTLI_PARAM_QUALITY]: 6 },
      });
      writeFileSync(join(served, `${name}.${hash}.ttf.br`), packed);
      return `${name}.${hash}.ttf`;
    }),
  );
  const { name, serves, letters } = family;
  return { name, serves, letters, files };
}

rmSync(served, { recursive: true, force: true });
for (const folder of [served, join(catalogue, '..')]) mkdirSync(folder, { recursive: true });
writeFileSync(catalogue, JSON.stringify(await Promise.all(FAMILIES.map(make)), undefined, 2));
