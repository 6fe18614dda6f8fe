import type { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord, PictureRecord } from '../records.ts';
import type { NewPicture } from '../writing/newPictures.ts';
import type { ActiveText } from './activeText.ts';

/** Something in a text that is no letter: a picture, or a note by what it says. */
export interface CopiedThing {
  /** In code points. */
  at: number;
  picture?: Omit<NewPicture, 'bytes' | 'kind'> & { source: string };
  note?: { text: string; number: number };
}

/** Writes a picture as an address, for a text that takes it along. */
export type SourceOf = (picture: Pick<NewPicture, 'bytes' | 'kind'>) => string;

/** What goes with the letters that are chosen; `isEnded` when the end of the last paragraph is chosen too. */
export function thingsIn(
  document: CrdtEditor,
  pieces: readonly ActiveText[],
  isEnded: boolean,
  sourceOf: SourceOf,
) {
  const notes: NoteRecord[] = JSON.parse(document.footnotesJson() || '[]');
  const things = new Map<ActiveText, CopiedThing[]>();
  for (const [order, piece] of pieces.entries()) {
    const { points, at: place } = piece;
    const { block, cell } = place;
    const [from, to] = piece.range();
    const isWhole = from === 0 && to === points.count;
    const [comes, goes] = [order > 0, order < pieces.length - 1 || isEnded];
    const isChosen = ({ at }: CopiedThing) => {
      if (at > from && at < to) return true;
      // Of one cell letters are chosen, of several all that is in them.
      if (cell) return pieces.length > 1;
      if (pieces.length === 1 && !isEnded) return isWhole;
      // What stands at an end of its paragraph goes where the selection goes on from there.
      const isAtEnd = at === points.count && goes && (from < to || points.count === 0);
      return isAtEnd || (at === 0 && comes && from < to);
    };
    const isHere = (note: NoteRecord) =>
      note.block === block && note.row === cell?.row && note.col === cell?.col;
    const all: CopiedThing[] = [
      ...picturesIn(document, piece, sourceOf),
      ...notes
        .filter(isHere)
        .map(({ off, text, number }) => ({ at: points.fromBytes(off), note: { text, number } })),
    ];
    things.set(
      piece,
      all.filter(isChosen).toSorted((one, other) => one.at - other.at),
    );
  }
  return things;
}

function picturesIn(
  document: CrdtEditor,
  { at, points }: ActiveText,
  sourceOf: SourceOf,
): CopiedThing[] {
  const { block, cell } = at;
  const found: CopiedThing[] = [];
  const read = (paragraph: number, start: number) => {
    const pictures: PictureRecord[] = JSON.parse(document.paragraphImagesJson(paragraph));
    for (const { off, media, w, h, alt, crop } of pictures) {
      const bytes = media && document.picture(media);
      if (!bytes) continue;
      const kind = media.split('.').at(-1)?.toLowerCase() ?? '';
      const picture = { source: sourceOf({ bytes, kind }), width: w, height: h, alt, crop };
      found.push({ at: points.fromBytes(start + off), picture });
    }
  };
  if (!cell) read(block, 0);
  else {
    const count = document.setCellScope(block, cell.row, cell.col);
    let start = 0;
    for (let paragraph = 0; paragraph < count; paragraph += 1) {
      read(paragraph, start);
      start += new TextEncoder().encode(document.paragraphText(paragraph)).length + 1;
    }
    document.clearRenderScope();
  }
  return found;
}
