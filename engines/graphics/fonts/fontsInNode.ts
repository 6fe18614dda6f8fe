import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import * as v from 'valibot';
import { FaceDataSchema, type FaceData } from '../text/faceData.ts';
import type { FaceLookup } from '../text/layoutBoardText.ts';
import { boardFaceFor } from './boardFonts.ts';
import type { FetchFontFile } from './embedFonts.ts';

// The same fonts for programs, which need not wait for them.

const folder = join(import.meta.dirname, '../../../static/slides/fonts');
const known = new Map<string, FaceData>();

export const faceInNode: FaceLookup = (run) => {
  const face = boardFaceFor(run);
  if (!face) return undefined;
  let data = known.get(face.file);
  if (!data) {
    data = v.parse(
      FaceDataSchema,
      JSON.parse(readFileSync(join(folder, `${face.file}.json`), 'utf8')),
    );
    known.set(face.file, data);
  }
  return data;
};

/** The face as a font file, for whoever draws its letters by hand. */
export function fontFileInNode(wanted: Parameters<typeof boardFaceFor>[0]): Buffer | undefined {
  const face = boardFaceFor(wanted);
  return face && readFileSync(join(folder, `${face.file}.ttf`));
}

export const fontDataInNode: FetchFontFile = async (file) =>
  `data:font/woff2;base64,${await readFile(join(folder, file), 'base64')}`;
