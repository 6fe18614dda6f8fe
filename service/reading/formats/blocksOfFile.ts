import { closeSync, fstatSync, openSync, readSync } from 'node:fs';
import { partKey } from '@dovrane/engines/office/partNames.ts';
import { openZip } from '@dovrane/engines/office/zip.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { checkArchive } from '../../common/officeFile.ts';
import { LARGEST_READ, NothingToRead, type Block } from './block.ts';

/** An archive, an old office file, a PDF. */
const PACKED = ['PK\x03\x04', '\xd0\xcf\x11\xe0', '%PDF-'];

/** Whether a file is no text itself, though one can be read in it, by its first bytes. */
export function isPacked(beginning: Uint8Array): boolean {
  const letters = new TextDecoder('latin1').decode(beginning).trimStart();
  return PACKED.some((signs) => letters.startsWith(signs));
}

/** What a file says, whatever it is called, at least until `most` letters. The libraries take a while to load. */
export async function blocksOfFile(place: string, most: number): Promise<Block[]> {
  const beginning = new TextDecoder('latin1').decode(bytesOf(place, 1024));
  if (beginning.startsWith('PK\x03\x04')) {
    const bytes = bytesOf(place);
    checkArchive(bytes);
    return officeBlocks(bytes, most);
  }
  if (beginning.startsWith('\xd0\xcf\x11\xe0')) throw oldOffice(bytesOf(place));
  if (beginning.includes('%PDF-')) {
    const { pdfBlocks } = await import('./pdfBlocks.ts');
    return pdfBlocks(bytesOf(place), most);
  }
  // Letters have up to four bytes.
  const text = decodeText(bytesOf(place, 4 * most), { cut: true })?.text;
  if (text === undefined) throw new NothingToRead('unsupported');
  if (WEB_PAGE.test(text)) {
    const { pageBlocks } = await import('./pageBlocks.ts');
    return pageBlocks(text);
  }
  const { markdownBlocks } = await import('./markdownBlocks.ts');
  return markdownBlocks(text);
}

/** Browsers write above a saved page where it came from. */
const WEB_PAGE = /^(?:\s|<!--(?:[^-]|-(?!->))*-->|<\?xml[^>]*>)*<(?:!doctype html|html)\b/i;

async function officeBlocks(bytes: Uint8Array, most: number): Promise<Block[]> {
  const entries = openZip(bytes);
  const has = (folder: string) => entries.some(({ name }) => partKey(name).startsWith(folder));
  if (has('word/')) {
    const { wordBlocks } = await import('./wordBlocks.ts');
    return wordBlocks(entries);
  }
  if (has('ppt/')) {
    const { slideBlocks } = await import('./slideBlocks.ts');
    return slideBlocks(bytes);
  }
  if (has('xl/')) {
    const { sheetBlocks } = await import('./sheetBlocks.ts');
    return sheetBlocks(bytes, most);
  }
  const { openDocumentBlocks } = await import('./openDocumentBlocks.ts');
  return openDocumentBlocks(entries);
}

/** Today's files look like the old ones when a password protects them. */
function oldOffice(bytes: Uint8Array): NothingToRead {
  const isProtected = Buffer.from(bytes).includes(Buffer.from('EncryptedPackage', 'utf16le'));
  return new NothingToRead(isProtected ? 'protected' : 'unsupported');
}

/** The whole file, or its beginning. Nothing else goes on in this thread that would have to wait. */
function bytesOf(place: string, length?: number): Uint8Array {
  const file = openSync(place, 'r');
  try {
    const { size } = fstatSync(file);
    if (size > LARGEST_READ) throw new NothingToRead('too_large');
    const bytes = new Uint8Array(Math.min(length ?? size, size));
    readSync(file, bytes, 0, bytes.length, 0);
    return bytes;
  } finally {
    closeSync(file);
  }
}
