import { createHash } from 'node:crypto';
import { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import type { Block } from '../blocks.ts';
import type { Picture } from '../readyPictures.ts';
import { append, BODY, rootOf, W } from './parts.ts';
import { writeBlocks } from './writeBlocks.ts';

/**
 * Adds blocks at the end of a file that `newDocx` has begun. What stands there already stays as it is, and is not added
 * again: a restarted service does once more what it was about to do.
 */
export function addBlocks(
  docx: Uint8Array,
  blocks: readonly Block[],
  pictures: ReadonlyMap<string, Picture>,
): Uint8Array {
  const file = new OfficePackage(docx);
  const body = rootOf(file, BODY).child(W, 'body');
  if (!body) throw new Error('The document has no body');
  const marks = body.elements().filter(({ local }) => local === 'bookmarkStart');
  // Programs show no bookmarks whose names begin so.
  const name = `_${createHash('sha256').update(JSON.stringify(blocks)).digest('hex').slice(0, 24)}`;
  if (marks.some((mark) => mark.get('name', W) === name)) return docx;
  const id = `w:id="${marks.length}"`;
  const mark = `<w:bookmarkStart ${id} w:name="${name}"/><w:bookmarkEnd ${id}/>`;
  append(body, mark + writeBlocks({ file, pictures }, blocks), body.child(W, 'sectPr'));
  return file.save();
}
