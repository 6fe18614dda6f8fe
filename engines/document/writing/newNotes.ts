import { XmlElement } from '../../office/xmlNodes.ts';
import { W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';
import { lookSign, thingSign } from './heldText.ts';
import { NEW } from './sectionNow.ts';

// A footnote that people made is a text of its own, and the text that it belongs to holds a sign with its name: "n…".

/** The node, and its property, that say that there are some. */
export const NOTES = 'notes';
export const newNote = () => `n${crypto.randomUUID()}`;
export const isNote = (id: string) => id.startsWith('n');

/** Refers to it, within as many spans as the letters that look like another sign. */
export const referenceSign = (id: string, beside: string) => thingSign(`${id}@${beside}`);

/** What a new one begins with: its number, and a blank that looks like text. */
export const NOTE_BEGINS = `${thingSign('n')}${lookSign('')} `;

type PieceOf = (sign: string) => Piece | undefined;

/** The pieces that such signs name, in one document. */
export function piecesOfNotes(pieceOf: PieceOf): PieceOf {
  const pieces = new Map<string, Piece>();
  return (sign) => {
    if (!isNote(sign)) return undefined;
    const known = pieces.get(sign);
    if (known) return known;
    const [id = '', beside = ''] = sign.split('@');
    const thing = new XmlElement(W, id === 'n' ? 'footnoteRef' : 'footnoteReference');
    // Until it is saved, its name stands in the place of a number.
    if (id !== 'n') thing.set('id', NEW + id, W);
    const piece = {
      text: '',
      thing,
      look: -1,
      within: spansBeside(pieceOf, beside),
      run: RAISED,
    };
    pieces.set(sign, piece);
    return piece;
  };
}

/** What is around letters that look like a sign. */
export function spansBeside(pieceOf: PieceOf, sign: string): Piece['within'] {
  const spans = sign.split(':')[2];
  const within = pieceOf(sign)?.within ?? [];
  return spans ? within.slice(0, Number(spans)) : within;
}

const RAISED = raisedRun();

function raisedRun(): XmlElement {
  const run = new XmlElement(W, 'r');
  const look = new XmlElement(W, 'rPr');
  const raised = new XmlElement(W, 'vertAlign');
  raised.set('val', 'superscript', W);
  look.insert(raised);
  run.insert(look);
  return run;
}
