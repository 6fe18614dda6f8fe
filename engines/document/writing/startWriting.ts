import { changesIn } from '../../changes/changes.ts';
import { beginChanges } from '../../changes/stretches.ts';
import type { SharedDocument } from '../../together/document.ts';
import type { Opened } from '../story.ts';
import { documentNow } from './documentNow.ts';
import { deleteBlock, mergeBlock, splitBlock } from './editBlocks.ts';
import { applyList, applyParaProp } from './editProperties.ts';
import { applyFormat, deleteText, insertText, setLink } from './editText.ts';
import { heldDocument } from './heldDocument.ts';
import { ownLists } from './ownLists.ts';
import { saveDocument } from './saveDocument.ts';
import { targetAt, type BlockPlace, type Writer } from './writer.ts';

export type Writing = ReturnType<typeof startWriting>;

/**
 * From here on there can be changes, and readers hear of them. Load the library of shared documents first. `document`
 * is a copy or a branch of one with changes to the same file.
 */
export function startWriting(opened: Opened, document?: SharedDocument) {
  const held = heldDocument(opened);
  const { elementOf } = held.nodes;
  const lists = ownLists(opened);
  const changes = changesIn(document ?? beginChanges(held.file), held.file);
  const sources = { elementOf, listNumber: lists.numberOf, distinct: opened.formats.distinct };
  const now = documentNow(changes, held, sources, opened.nodes);
  opened.nodes = now;
  const writer: Writer = { opened, held, changes, now, lists };
  const bound =
    <Given extends unknown[], Answer>(command: (writer: Writer, ...given: Given) => Answer) =>
    (...given: Given) =>
      command(writer, ...given);
  return {
    document: changes.document,
    free() {
      changes.stop();
      changes.document.free();
    },
    save: bound(saveDocument),
    isWritable: (place: BlockPlace) => targetAt(writer, place) !== undefined,
    insertText: bound(insertText),
    deleteText: bound(deleteText),
    applyFormat: bound(applyFormat),
    setLink: bound(setLink),
    splitBlock: bound(splitBlock),
    mergeBlock: bound(mergeBlock),
    deleteBlock: bound(deleteBlock),
    applyParaProp: bound(applyParaProp),
    applyList: bound(applyList),
  };
}
