import { beside } from '../common/beside.ts';
import { keepFile, readOfficeFile, type Kept, type Lying } from '../common/officeFile.ts';
import type { Block } from './blocks.ts';
import { addBlocks } from './docx/addBlocks.ts';
import type { Picture } from './readyPictures.ts';

/** The document with further blocks at its end; beside the service, since it grows with each of them. */
export const writeOn = beside(import.meta.url, writtenOn);
export function writtenOn(
  file: Lying,
  blocks: readonly Block[],
  pictures: ReadonlyMap<string, Picture>,
): Kept {
  return keepFile(file, addBlocks(readOfficeFile(file), blocks, pictures));
}
