import type { ActingCall } from '../../area/tool.ts';
import { phrasesIn, plainWords } from '../tables/phrases.ts';
import type { StoredFile } from '../threadFiles.ts';
import { MOST_BYTES, nameOf, tooLarge, type Opened } from './openedFile.ts';
import { readSlideLines } from './slideLines.ts';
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
  const { folder } = service;
  const read = await readSlideLines(stopped, { folder, sha256: file.sha256 }, MOST_UNPACKED);
  const lines = read.ok ? read.answer : { unreadable: 'damaged' };
  if ('slides' in lines) {
    const named = lines.slides.map((slide, at) => ({
      name: say(SLIDE, { n: at + 1 }),
      lines: slide,
    }));
    return { ok: true, what: named };
  }
  if ('tooLarge' in lines) return tooLarge(run, { ...file, size: lines.tooLarge });
  const why = lines.unreadable === 'encrypted-or-old' ? OTHER_KIND : BROKEN;
  return { ok: false, output: say(why, { name: plainWords(nameOf(file.path)) }) };
}
