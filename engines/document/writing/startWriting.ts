import { changesIn } from '../../changes/changes.ts';
import { beginChanges } from '../../changes/stretches.ts';
import { documentNow } from './documentNow.ts';
import { heldDocument } from './heldDocument.ts';
import { ownLists } from './ownLists.ts';
import type { SharedDocument } from '../../together/document.ts';
import type { Opened } from '../story.ts';
import type { Writer } from './writer.ts';

/** From here on readers hear of changes. The library of shared documents must be there. */
export function startWriting(opened: Opened, document?: SharedDocument): Writer {
  const held = heldDocument(opened);
  const lists = ownLists(opened);
  const changes = changesIn(document ?? beginChanges(held.file), held.file);
  // Behind a link, letters are plain text again.
  changes.document.loro.configTextStyle({ link: { expand: 'none' } });
  const sources = {
    elementOf: held.nodes.elementOf,
    listNumber: lists.numberOf,
    distinct: opened.formats.distinct,
  };
  const now = documentNow(changes, held, sources, opened.nodes);
  opened.nodes = now;
  return { opened, held, changes, now, lists };
}
