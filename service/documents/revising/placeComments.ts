import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { inWhole, passagesLike, readParagraphs } from './readParagraphs.ts';

/** The most that is quoted, in the units of strings. */
const QUOTE = 500;
/** Pages find the words by their paragraph, and stay with them from then on. */
const NO_CURSOR = '-';

/** Finds the passages that somebody comments on; undefined for words that stand nowhere. */
export function placeComments(
  document: CrdtEditor,
  abouts: readonly string[],
): (CommentAnchor | undefined)[] {
  const now = readParagraphs(document);
  // Whoever revises a sentence can quote it as it was.
  const before = readParagraphs(document, 'rejected');
  return abouts.map((about) => {
    const [passage] = [...passagesLike(now, about), ...passagesLike(before, about)];
    if (!passage) return undefined;
    const { block, whole } = passage.paragraph;
    const [from, to] = inWhole(passage);
    // No letter is cut in two.
    const quote = whole.slice(from, Math.min(to, from + QUOTE)).replace(/[\ud800-\udbff]$/, '');
    const range = { start: NO_CURSOR, end: NO_CURSOR, occurrence: countBefore(whole, quote, from) };
    return { type: 'text', blockId: document.paraIdOf(block), range, quote };
  });
}

function countBefore(text: string, quote: string, end: number): number {
  let count = 0;
  for (let at = text.indexOf(quote); at >= 0 && at < end; at = text.indexOf(quote, at + 1)) {
    count += 1;
  }
  return count;
}
