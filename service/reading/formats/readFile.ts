import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import type { SourceError } from '#lib/knowledge/channels.ts';
import { NothingToRead } from './block.ts';
import { blocksOfFile } from './blocksOfFile.ts';
import { passagesOf, type Passage } from './passages.ts';

export interface FileToRead {
  /** Where its bytes lie on the disk. */
  place: string;
  /** How many letters are wanted. */
  most: number;
  /** Cut for a search that leads to the place, instead of one text. */
  cut?: boolean;
}

/** Why a file says nothing, for people and for whoever looks after the service. */
export interface Unread {
  ok: false;
  code: SourceError;
  why: string;
}

export type Reading =
  { ok: true; text: string; passages: Passage[]; isBeginning: boolean } | Unread;

/** `onText` hears when the text is there and is now being cut. */
export async function readFile(
  { place, most, cut = false }: FileToRead,
  onText: () => void,
): Promise<Reading> {
  try {
    const blocks = await blocksOfFile(place, most);
    if (!cut) {
      const text = blocks.map((block) => block.text).join('\n');
      return { ok: true, text: text.slice(0, most), passages: [], isBeginning: text.length > most };
    }
    onText();
    const passages: Passage[] = [];
    let length = 0;
    const all = passagesOf(blocks);
    for (const passage of all) {
      if ((length += passage.text.length) > most) break;
      passages.push(passage);
    }
    if (passages.length === 0) throw new NothingToRead('no_text');
    return { ok: true, text: '', passages, isBeginning: passages.length < all.length };
  } catch (error) {
    return { ok: false, code: codeOf(error), why: String(error) };
  }
}

export function codeOf(error: unknown): SourceError {
  if (error instanceof NothingToRead) return error.code;
  const isProtected = error instanceof UnreadableFile && error.reason === 'encrypted-or-old';
  return isProtected ? 'protected' : 'unreadable';
}
