import { beside } from '../../common/beside.ts';
import type { Block } from './block.ts';
import { blocksOfFile } from './blocksOfFile.ts';
import { codeOf, type Unread } from './readFile.ts';

/** A page, slide or sheet. */
export interface FilePart {
  /** "12", or what the sheet is called. */
  name: string;
  kind: 'page' | 'slide' | 'sheet';
  /** Where it begins in the text, from 1: with its name. */
  line: number;
}

/** All that a file says, line by line. */
export interface WholeText {
  ok: true;
  lines: readonly string[];
  parts: readonly FilePart[];
  /** In letters. */
  length: number;
  /** The file says more. */
  isBeginning: boolean;
}

/** Beside the service, since a small file can hold endless text. */
export const readWhole = beside(import.meta.url, wholeText);
export async function wholeText(place: string, most: number): Promise<WholeText | Unread> {
  try {
    return textOf(await blocksOfFile(place, most), most);
  } catch (error) {
    return { ok: false, code: codeOf(error), why: String(error) };
  }
}

function textOf(blocks: readonly Block[], most: number): WholeText {
  const lines: string[] = [];
  const parts: FilePart[] = [];
  let length = 0;
  let isAround = false;
  for (const block of blocks) {
    if (length > most) return { ok: true, lines, parts, length, isBeginning: true };
    const { text, level, sheet, page } = block;
    const name = sheet ?? page?.toString();
    const isNew = name !== undefined && name !== parts.at(-1)?.name;
    if (isNew) {
      if (lines.length > 0) lines.push('');
      const kind = sheet !== undefined ? 'sheet' : block.isSlide ? 'slide' : 'page';
      lines.push(`${LABELS[kind]} ${name}`);
      parts.push({ name, kind, line: lines.length });
    }
    if (block.isAround && !isAround) lines.push('', 'Headers, footers and comments:');
    isAround ||= block.isAround ?? false;
    // A sheet begins with its name.
    if (text === '' || (isNew && text === sheet)) continue;
    const sign = level === undefined ? '' : `${'#'.repeat(Math.max(level, 1))} `;
    lines.push(...`${sign}${text}`.split('\n'));
    length += text.length;
  }
  return { ok: true, lines, parts, length, isBeginning: false };
}

const LABELS = { page: 'Page', slide: 'Slide', sheet: 'Sheet' } as const;
