interface Columns {
  reading: 'compare' | 'enter';
  /** Rows have a check box. */
  selectable: boolean;
  /** Rows have a mark for what is unread. */
  marks: boolean;
  columns?: string | undefined;
}

/** The track list of a row: the list's own columns, then the caller's. A card begins and ends with an empty one. */
export function listColumns({ reading, selectable, marks, columns }: Columns): string {
  const card = reading === 'enter';
  const tracks = [
    selectable && (card ? '1.75rem' : '1.25rem'),
    card && '0px',
    marks && '0.625rem',
    columns,
    card && '0px',
  ];
  return tracks.filter(Boolean).join(' ');
}

/** Columns for a lead, a name, so many facts, and what else the rows have. */
export function objectRowColumns(facts: number, ...extra: string[]): string {
  const fitting = Array.from({ length: facts }, () => 'fit-content(16rem)');
  return ['1.375rem', 'minmax(18rem, 1fr)', ...fitting, ...extra].join(' ');
}

/** The tracks of a list, which may have spaces within brackets. */
export const tracksOf = (columns: string): string[] =>
  columns.match(/(?:\((?:[^()]|\([^()]*\))*\)|[^\s()])+/g) ?? [];

/** For a cell that stands a little apart from the one before it, where the cells stand side by side. */
export const OBJECT_CELL_INSET = '@min-[34.0625rem]/ol-stack:ps-8';
export const OBJECT_CELL_TRUNCATE = 'block truncate';
