import { openDeckFile } from '@dovrane/engines/deck/read/deckFile.ts';
import { slideWords } from '@dovrane/engines/deck/read/slideWords.ts';
import { UnreadableFile, type WhyUnreadable } from '@dovrane/engines/office/unreadableFile.ts';
import { openZip, sizeOfEntry } from '@dovrane/engines/office/zip.ts';
import { beside } from '../../common/beside.ts';
import { readOfficeFile, type Lying } from '../../common/officeFile.ts';

export type SlideLines =
  | { slides: string[][] }
  /** In bytes, once it is unpacked. */
  | { tooLarge: number }
  | { unreadable: WhyUnreadable };

/** What each slide says, line by line; read beside the service, since a small file can hold endless text. */
export const readSlideLines = beside(import.meta.url, slideLines);
export function slideLines(file: Lying, most: number): SlideLines {
  try {
    const bytes = readOfficeFile(file);
    const size = openZip(bytes).reduce((sum, entry) => sum + sizeOfEntry(entry), 0);
    if (size > most) return { tooLarge: size };
    const deck = openDeckFile(bytes);
    return { slides: Array.from(deck.slides, ({ part }) => slideWords(deck, part)) };
  } catch (error) {
    if (!(error instanceof UnreadableFile)) throw error;
    return { unreadable: error.reason };
  }
}
