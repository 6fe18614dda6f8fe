import type { FileKind, SelectionAction, SortOrder } from '@dovrane/ui';
import type { PreviewedArtifact } from './PresentationPreviewCard.svelte';

/** One line or tile of a list, as whoever shows the list gives it. */
export interface LibraryRow {
  /** The id of an artefact, or `folderRowKey` of a folder's. */
  key: string;
  kind: 'folder' | 'file';
  name: string;
  /** Absent for what cannot be opened. */
  href?: string | undefined;
  /** Otherwise the name tells. */
  glyph?: FileKind | undefined;
  /** An artefact that shows something of itself, such as a deck its first slide. */
  previewed?: PreviewedArtifact | undefined;
  pinned?: boolean | undefined;
  /** A word on its state. */
  mark?: string | undefined;
  when?: string | undefined;
  whenWhole?: string | undefined;
  by?: string | undefined;
  byWhole?: string | undefined;
  size?: string | undefined;
  access?: { shared: boolean; label: string } | undefined;
}

/** What may stand in columns, in their order. */
export const ROW_FACTS = ['when', 'by', 'size', 'access'] as const;
export type RowFact = (typeof ROW_FACTS)[number];

/** The title of a column, which sorts by it when it says how. */
export interface ColumnHead {
  label: string;
  sort?: { value: string; initial?: SortOrder; fallback?: boolean } | undefined;
  /** Its place among the facts that a narrow row shows, where that is not the usual one. */
  keep?: number | undefined;
}
/** The facts without a head are not shown. */
export type ColumnHeads = { name: ColumnHead } & { [Fact in RowFact]?: ColumnHead };

/** Something to do with rows. The ids "rename", "delete" and "details" are known to the list. */
export interface LibraryAct extends Omit<SelectionAction, 'onclick'> {
  /** A rule stands before it in menus. */
  rule?: boolean | undefined;
  onclick?: (() => void) | undefined;
}

/** A place above the open one. */
export interface FolderCrumb {
  label: string;
  href?: string | undefined;
  /** Rows can be dropped on it; null is the root. */
  folderId?: string | null | undefined;
}

/** One way to sort, as a link. */
export interface ListOrder {
  id: string;
  label: string;
  href: string;
  current: boolean;
}
