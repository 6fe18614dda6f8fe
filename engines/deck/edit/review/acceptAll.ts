import type { DeckWriter } from '../writer.ts';
import { deletionsNow, resolveDeletion } from './deletions.ts';
import { resolveRevisions } from './revisions.ts';

/** As an audience sees the deck, which knows no tracked text. */
export function acceptAll(writer: DeckWriter): void {
  resolveRevisions(writer, true);
  for (const { id } of deletionsNow(writer)) resolveDeletion(writer, id, true);
}
