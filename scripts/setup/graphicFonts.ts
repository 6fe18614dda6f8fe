import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { GRAPHIC_FAMILIES, type GraphicFamily } from '../../engines/fonts/families.ts';
import { cutFace } from './cutFace.ts';
import { readFaceData } from './faceData.ts';
import { packed, packWoff2 } from './packFont.ts';
import { renameFont } from './renameFont.ts';

const packages = join(import.meta.dirname, '../../node_modules');

/**
 * Makes three files of each face: WOFF2 for pages and exports, TTF for whoever draws its letters by hand, and JSON with
 * the widths that lines go by. Answers what `engines/graphics/fonts/` finds them by.
 */
export const makeGraphicFamilies = (folder: string) =>
  Promise.all(
    GRAPHIC_FAMILIES.map(async (family) => {
      const { name, like, source, faces } = family;
      const notice = noticeOf(source);
      const made = faces.map(async ({ weight, italic, file }) => {
        const style = `${weight}${italic ? ' Italic' : ''}`;
        const font = await cutFace(readFileSync(join(packages, source, file)), 'graphic');
        return { weight, italic, file: await writeFace(folder, family, style, notice, font) };
      });
      return { name, like, notice, faces: await Promise.all(made) };
    }),
  );

async function writeFace(
  folder: string,
  { inside }: GraphicFamily,
  style: string,
  licence: string,
  cut: Uint8Array,
): Promise<string> {
  const font = renameFont(Buffer.from(cut), { family: inside, style, licence });
  const data = Buffer.from(JSON.stringify(readFaceData(font)));
  const hash = createHash('sha256').update(font).update(data).digest('hex').slice(0, 10);
  const file = `${inside} ${style}`.toLowerCase().replaceAll(' ', '-') + `.${hash}`;
  const write = (ending: string, content: Buffer) =>
    writeFileSync(join(folder, `${file}.${ending}`), content);
  write('ttf', font);
  write('woff2', await packWoff2(font));
  write('json', data);
  write('json.br', await packed(data));
  return file;
}

/** Goes along with the font, wherever it is embedded. */
function noticeOf(source: string): string {
  const [copyright = ''] = readFileSync(join(packages, source, 'LICENSE_FONT'), 'utf8').split('\n');
  return `${copyright.trim()}\nSIL Open Font License 1.1: https://openfontlicense.org`;
}
