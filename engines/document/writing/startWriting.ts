import { changesIn } from '../../changes/changes.ts';
import { beginChanges } from '../../changes/stretches.ts';
import type { SharedDocument } from '../../together/document.ts';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import type { OpenDocument } from '../openDocument.ts';
import { commentsNow } from './commentsNow.ts';
import { cursorAt, cursorsIn } from './cursors.ts';
import { deletePicture, insertPicture } from './putThing.ts';
import { resolveRevisions } from './resolveRevisions.ts';
import { documentNow } from './documentNow.ts';
import { deleteBlock, mergeBlock, splitBlock } from './editBlocks.ts';
import { deleteAcross, markAcross } from './editAcross.ts';
import { applyList, applyParaProp } from './editProperties.ts';
import { makeZone, setMargins } from './editSections.ts';
import { writeDvo } from './dvo.ts';
import { deleteNote, insertNote, setNoteText } from './editNotes.ts';
import { applyFormat, deleteText, insertText, setLink } from './editText.ts';
import { deleteColumn, deleteRow, insertColumn, insertRow, insertTable } from './editTables.ts';
import { insertInField } from './fillFields.ts';
import { heldDocument } from './heldDocument.ts';
import { ownLists } from './ownLists.ts';
import { ownStyles } from './ownStyles.ts';
import {
  formatRange,
  mergeParagraph,
  replaceRange,
  setList,
  setProperty,
  splitParagraph,
} from './paragraphsAsOne.ts';
import { markDeleted } from './markDeleted.ts';
import { saveDocument } from './saveDocument.ts';
import { EDIT, targetAt, type BlockPlace, type Writer } from './writer.ts';

export type Writing = ReturnType<typeof startWriting>;

/**
 * From here on there can be changes, and readers hear of them. Load the library of shared documents first. `document`
 * is a copy or a branch of one with changes to the same file.
 */
export function startWriting(file: OpenDocument, document?: SharedDocument) {
  const { opened, body } = file;
  const held = heldDocument(opened);
  const { elementOf } = held.nodes;
  const lists = ownLists(opened);
  const styles = ownStyles(opened);
  const changes = changesIn(document ?? beginChanges(held.file), held.file);
  const sources = {
    elementOf,
    listNumber: lists.numberOf,
    know: styles.know,
    distinct: opened.formats.distinct,
  };
  const now = documentNow(changes, held, sources, opened.nodes);
  opened.nodes = now;
  const comments = commentsNow(file);
  const writer: Writer = { opened, held, changes, now, lists, styles, body, comments };
  const find = cursorsIn(writer, body);
  let history: ReturnType<typeof openWritingHistory> | undefined;
  const bound =
    <Given extends unknown[], Answer>(command: (writer: Writer, ...given: Given) => Answer) =>
    (...given: Given) =>
      command(writer, ...given);
  return {
    document: changes.document,
    free() {
      history?.free();
      changes.stop();
      changes.document.free();
    },
    save: bound(saveDocument),
    /** The file with its changes beside it, for `readDvo`. */
    toDvo: () => writeDvo(new Uint8Array(opened.file.parts.save()), changes.document),
    /** The steps of whoever writes here, from the first call on. */
    history: () => (history ??= openWritingHistory(changes.document)),
    checkpoint: () => history?.step(),
    comments,
    cursorAt: bound(cursorAt),
    find,
    isWritable: (place: BlockPlace) => targetAt(writer, place) !== undefined,
    /** Readers hear of it at the end: what stands further back must be changed first. */
    together(places: readonly BlockPlace[], write: () => void) {
      const nodes = places.flatMap((place) => targetAt(writer, place)?.nodes ?? []);
      changes.edit(EDIT, [...new Set(nodes)], write);
    },
    insertText: bound(insertText),
    deleteText: bound(deleteText),
    applyFormat: bound(applyFormat),
    setLink: bound(setLink),
    splitBlock: bound(splitBlock),
    mergeBlock: bound(mergeBlock),
    deleteBlock: bound(deleteBlock),
    deleteAcross: bound(deleteAcross),
    markAcross: bound(markAcross),
    applyParaProp: bound(applyParaProp),
    applyList: bound(applyList),
    replaceRange: bound(replaceRange),
    splitParagraph: bound(splitParagraph),
    mergeParagraph: bound(mergeParagraph),
    formatRange: bound(formatRange),
    setProperty: bound(setProperty),
    setList: bound(setList),
    insertTable: bound(insertTable),
    insertRow: bound(insertRow),
    insertColumn: bound(insertColumn),
    deleteRow: bound(deleteRow),
    deleteColumn: bound(deleteColumn),
    setMargins: bound(setMargins),
    makeZone: bound(makeZone),
    insertPicture: bound(insertPicture),
    deletePicture: bound(deletePicture),
    insertNote: bound(insertNote),
    deleteNote: bound(deleteNote),
    setNoteText: bound(setNoteText),
    insertInField: bound(insertInField),
    markDeleted: bound(markDeleted),
    resolveRevisions: bound(resolveRevisions),
  };
}
