import { UnreadableFile } from '../../office/unreadableFile.ts';
import { roadBetween } from './across/bringParts.ts';
import { bringSlide } from './across/bringSlide.ts';
import { ROOT } from './held/heldDeck.ts';
import { OpenDeck } from './openDeck.ts';
import { bringComments, commentsNow } from './review/comments.ts';
import { EDIT, type DeckWriter } from './writer.ts';

/** Brings the slides of another deck, with the design that is here. Answers the key of the first one. */
export function importSlides(writer: DeckWriter, bytes: Uint8Array, behind: string): string {
  const from = openOther(bytes);
  if (!from) return '';
  const road = roadBetween(from, writer);
  let last = behind;
  let first = '';
  const comments = Map.groupBy(commentsNow(from), ({ slide }) => slide);
  writer.changes.edit(EDIT, [ROOT], () => {
    for (const [order, { key }] of from.now.slides().entries()) {
      const made = bringSlide(road, key, { behind: last });
      if (made === '') continue;
      last = made;
      first ||= made;
      bringComments(writer, comments.get(order) ?? [], made);
    }
  });
  from.free();
  return first;
}

/** Nothing when it cannot be read. */
export function openOther(bytes: Uint8Array): OpenDeck | undefined {
  try {
    return new OpenDeck(bytes);
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}
