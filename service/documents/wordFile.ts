import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { addBlocks } from './docx/addBlocks.ts';
import { newDocx } from './docx/newDocx.ts';
import { readBlocks } from './readBlocks.ts';

interface WordFile {
  title: string;
  locale: Locale;
  /** In Markdown, without the title. */
  text: string;
}

/** A whole Word file at once. */
export function wordFile({ title, locale, text }: WordFile): Uint8Array {
  return addBlocks(newDocx({ title, locale }), readBlocks(text), new Map());
}
