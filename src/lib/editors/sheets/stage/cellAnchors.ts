import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { AnchorResolver, Box } from '#lib/collab/anchorResolver.ts';
import { formulaBarText, type SheetPlace } from '../cellPlaces.ts';

/** The most letters that a comment quotes. */
const QUOTE = 2000;

interface Cells {
  book: () => Workbook | null;
  chosen: () => SheetPlace;
  choose: (place: SheetPlace) => void;
  /** Where a cell is in sight. */
  project: (anchor: CommentAnchor) => Box | null;
}

/** How comments find their cells. */
export function cellAnchors({ book, chosen, choose, project }: Cells): AnchorResolver {
  const indexOf = (anchor: CommentAnchor) =>
    anchor.type === 'cell'
      ? (book()?.sheets.findIndex(({ name }) => name === anchor.sheet) ?? -1)
      : -1;
  const nameOf = (anchor: CommentAnchor | null) => {
    if (anchor?.type !== 'cell') return undefined;
    return (book()?.sheets.length ?? 0) > 1 ? `${anchor.sheet} ${anchor.ref}` : anchor.ref;
  };
  return {
    resolve(anchor) {
      if (indexOf(anchor) < 0) return { orphan: true };
      const rect = project(anchor);
      return { rect: rect ?? { x: 0, y: 0, width: 0, height: 0 }, visible: rect !== null };
    },
    reveal(anchor) {
      const sheet = indexOf(anchor);
      if (anchor.type === 'cell' && sheet >= 0) choose({ sheet, cell: anchor.ref });
    },
    whereOf: nameOf,
    describe: nameOf,
    fromSelection() {
      const { sheet, cell } = chosen();
      const ofSheet = book()?.sheets[sheet];
      if (!ofSheet?.name) return null;
      const quote = formulaBarText(ofSheet.cells.get(cell)).slice(0, QUOTE);
      return { type: 'cell', sheet: ofSheet.name, ref: cell, ...(quote && { quote }) };
    },
  };
}
