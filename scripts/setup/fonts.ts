import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import fontverter from 'fontverter';
import { FAMILIES, type Family } from '../../engines/fonts/families.ts';
import { cutFace } from './cutFace.ts';
import { makeGraphicFamilies } from './graphicFonts.ts';
import { packed } from './packFont.ts';
import { renameFont } from './renameFont.ts';

// Cuts the fonts that documents and graphics are set in from their packages, and notes in two catalogues which files
// there are.
// Their names carry a hash of their content: browsers may keep them for good.

const root = join(import.meta.dirname, '../..');
const served = join(root, 'static/slides/fonts');
const made = join(root, 'engines/fonts/made');

const STYLES = ['Regular', 'Bold', 'Italic', 'Bold Italic'];

async function make(family: Family) {
  const files = await Promise.all(
    family.faces.map(async (face, place) => {
      const source = readFileSync(join(root, 'node_modules', face));
      // Cutting would take the colours of emoji away.
      const cut =
        family.letters === 'emoji'
          ? await fontverter.convert(source, 'sfnt')
          : await cutFace(source, family.letters);
      const style = STYLES[place] ?? '';
      const licence = 'See licences.txt where this file comes from.';
      const font = renameFont(Buffer.from(cut), { family: family.name, style, licence });
      const hash = createHash('sha256').update(font).digest('hex').slice(0, 10);
      const name = `${family.name} ${style}`.toLowerCase().replaceAll(' ', '-');
      writeFileSync(join(served, `${name}.${hash}.ttf`), font);
      writeFileSync(join(served, `${name}.${hash}.ttf.br`), await packed(font));
      return `${name}.${hash}.ttf`;
    }),
  );
  const { name, serves, letters } = family;
  return { name, serves, letters, files };
}

rmSync(served, { recursive: true, force: true });
for (const folder of [served, made]) mkdirSync(folder, { recursive: true });
const [documents, graphics] = await Promise.all([
  Promise.all(FAMILIES.map(make)),
  makeGraphicFamilies(served),
]);
for (const [name, families] of Object.entries({ catalogue: documents, graphics })) {
  writeFileSync(join(made, `${name}.json`), JSON.stringify(families, undefined, 2));
}
