import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { beside } from '../../common/beside.ts';
import { keepFile, readOfficeFile, type Kept, type Lying } from '../../common/officeFile.ts';
import { documentText } from './documentText.ts';
import { lookOver } from './lookOver.ts';
import { placeComments } from './placeComments.ts';
import { proposeChanges, type Proposal } from './proposeChanges.ts';

// All of this is done beside the service: nobody knows how large a document is.

const openWord = (file: Lying) => CrdtEditor.fromDocx(readOfficeFile(file));

/** What a Word document says. */
export const readWord = beside(import.meta.url, wordText);
export function wordText(file: Lying): string {
  return documentText(openWord(file));
}

export interface Revised extends Kept {
  /** Of each edit that was left out, why. */
  missed: string[];
  /** Of the passages that somebody comments on; undefined for words that stand nowhere. */
  anchors: (CommentAnchor | undefined)[];
}

/** The document with what is proposed in it, and the places of comments. */
export const propose = beside(import.meta.url, proposed);
export function proposed(file: Lying, proposal: Proposal, abouts: readonly string[]): Revised {
  const { bytes, missed } = proposeChanges(readOfficeFile(file), proposal);
  const anchors = placeComments(CrdtEditor.fromDocx(bytes), abouts);
  return { ...keepFile(file, bytes), missed, anchors };
}

/** What there is to say about any document. */
export const lookOverWord = beside(import.meta.url, lookedOver);
export function lookedOver(file: Lying, locale: Locale) {
  return lookOver(openWord(file), locale);
}
