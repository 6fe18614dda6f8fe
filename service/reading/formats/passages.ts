import { CONTENTS_LINE, type Block } from './block.ts';
import { sentencesOf } from '../../common/sentences.ts';

/** What is found of a file: a stretch of its text that never crosses a heading. */
export interface Passage {
  /** The headings above it, the outermost first, with " › " between them; empty before the first one. */
  heading: string;
  /** On which it begins, from 1; null where a file has no pages. */
  page: number | null;
  /** Up to 800 letters. */
  text: string;
}

const LONGEST = 800;
/** A longer one is a paragraph in large letters. */
const LONGEST_HEADING = 200;

export function passagesOf(blocks: readonly Block[]): Passage[] {
  const passages: Passage[] = [];
  let above: { text: string; level: number }[] = [];
  /** A heading under which nothing stands says something by itself. */
  let bare: Passage | undefined;
  let open: Passage | undefined;
  const headingOf = () => above.map(({ text }) => text).join(' › ');

  for (const { text, level, page = null, aside } of blocks) {
    if (aside) continue;
    if (level !== undefined && text.length <= LONGEST_HEADING) {
      const isUnder = level > (above.at(-1)?.level ?? -1);
      if (bare && !isUnder) passages.push(bare);
      above = above.filter((heading) => heading.level < level);
      bare = text ? { heading: headingOf(), page, text } : undefined;
      if (text) above.push({ text, level });
      open = undefined;
      continue;
    }
    for (const piece of piecesOf(text)) {
      if (open?.page === page && open.text.length + piece.length < LONGEST) {
        open.text += `\n${piece}`;
      } else {
        open = { heading: headingOf(), page, text: piece };
        passages.push(open);
      }
      bare = undefined;
    }
  }
  return bare ? [...passages, bare] : passages;
}

/** Lines, and of those that are too long their sentences. */
function piecesOf(text: string): string[] {
  if (text.length <= LONGEST && !CONTENTS_LINE.test(text)) return text.trim() ? [text.trim()] : [];
  const lines = text.split('\n').filter((line) => line.trim() && !CONTENTS_LINE.test(line));
  return lines.flatMap((line) => (line.length <= LONGEST ? line.trim() : gathered(line)));
}

/** As many sentences together as fit. One that is too long itself is cut between two words. */
function gathered(line: string): string[] {
  const pieces: string[] = [];
  for (let sentence of sentencesOf(line)) {
    while (sentence.length > LONGEST) {
      const end = sentence.lastIndexOf(' ', LONGEST);
      pieces.push(sentence.slice(0, end > 0 ? end : LONGEST));
      sentence = sentence.slice(end > 0 ? end + 1 : LONGEST);
    }
    const last = pieces.at(-1);
    if (last !== undefined && last.length + sentence.length < LONGEST) {
      pieces[pieces.length - 1] = `${last} ${sentence}`;
    } else pieces.push(sentence);
  }
  return pieces;
}
