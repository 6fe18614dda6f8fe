import { driveFolder, external, info } from '@dovrane/ui/icons/roles.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LibraryAct, LibraryRow } from '#lib/library/libraryRow.ts';

interface Opening {
  /** Files open in a new tab. */
  newTab: boolean;
  detailsHref: (row: LibraryRow) => string;
}

/** How one chosen row can be opened; several cannot. */
export function openOptionsOf(
  rows: readonly LibraryRow[],
  t: Translate,
  { newTab, detailsHref }: Opening,
): LibraryAct[] {
  const [row] = rows;
  if (!row || rows.length > 1) return [];
  const { href } = row;
  const open = { id: 'open', label: t('library.open'), primary: true, href };
  if (row.kind === 'folder') return [{ ...open, icon: driveFolder }];
  return [
    { ...open, icon: external, ...(newTab && { target: '_blank' }) },
    { id: 'details', label: t('library.details'), icon: info, href: detailsHref(row) },
  ];
}
