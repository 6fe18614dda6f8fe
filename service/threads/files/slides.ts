import { buffer } from 'node:stream/consumers';
import { openDeckFile } from '@dovrane/engines/deck/read/deckFile.ts';
import { slideWords } from '@dovrane/engines/deck/read/slideWords.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { openZip, sizeOfEntry } from '@dovrane/engines/office/zip.ts';
import type { ActingCall } from '../../area/tool.ts';
import { streamContent } from '../../common/contents.ts';
import { inPieces } from '../tables/inPieces.ts';
import { phrasesIn, plainWords } from '../tables/phrases.ts';
import type { StoredFile } from '../threadFiles.ts';
import { MOST_BYTES, nameOf, tooLarge, type Opened } from './openedFile.ts';
import { BROKEN, OTHER_KIND, SLIDE } from './viewWords.ts';

/** Pictures included, which hardly grow. */
const MOST_UNPACKED = 3 * MOST_BYTES;

interface Slide {
  /** "Slide 3", in the person's language. */
  name: string;
  lines: string[];
}

/** What the slides of a presentation say, in their order. */
export async function openSlides(call: ActingCall, file: StoredFile): Promise<Opened<Slide[]>> {
  const { service, run, stopped } = call;
  const say = phrasesIn(run.locale);
  if (file.size > MOST_BYTES) return tooLarge(run, file);
  try {
    const bytes = await buffer(streamContent(service, file.sha256));
    // A small file can hold endless text.
    const size = openZip(bytes).reduce((sum, entry) => sum + sizeOfEntry(entry), 0);
    if (size > MOST_UNPACKED) return tooLarge(run, { ...file, size });
    const deck = openDeckFile(bytes);
    const what: Slide[] = [];
    await inPieces(deck.slides, stopped, ({ part }) => {
      what.push({ name: say(SLIDE, { n: what.length + 1 }), lines: slideWords(deck, part) });
    });
    return { ok: true, what };
  } catch (error) {
    if (!(error instanceof UnreadableFile)) throw error;
    const why = error.reason === 'encrypted-or-old' ? OTHER_KIND : BROKEN;
    return { ok: false, output: say(why, { name: plainWords(nameOf(file.path)) }) };
  }
}
