import type { Snippet } from 'svelte';
import type { LibraryAct, LibraryRow } from '../libraryRow.ts';

/** What rows and tiles alike are told by their list. */
export interface ListFace {
  readonly renaming: string | undefined;
  /** The row whose details stand beside the list. */
  readonly open: string | undefined;
  readonly newTab: boolean;
  /** Rows can be dragged. */
  readonly drags: boolean;
  /** Draws what a file looks like. */
  readonly picture: Snippet<[LibraryRow]> | undefined;
  actsOn: (row: LibraryRow) => readonly LibraryAct[];
  finishRename: (row: LibraryRow, name: string | null, byKey: boolean) => void;
}

export interface RowGroup {
  id: string;
  rows: readonly LibraryRow[];
  title: string;
  tally: string | undefined;
}

/** What lines and tiles alike are given. */
export interface RowsProps {
  groups: readonly RowGroup[];
  face: ListFace;
  /** The keys of all rows, in their order. */
  ids: readonly string[];
  chosen: ReadonlySet<string>;
  /** The row at which a range begins. */
  anchor: string | undefined;
  ontick: (ticked: ReadonlySet<string>) => void;
  /** Stands above the rows while some are chosen. */
  bar: Snippet<[{ leave: () => void }]>;
}
