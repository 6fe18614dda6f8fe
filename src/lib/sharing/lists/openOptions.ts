import { driveFolder, external, info, next } from '@dovrane/ui/icons/roles.ts';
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
  const tab = { target: '_blank' };
  return [
    { ...open, icon: external, ...(newTab && tab) },
    newTab
      ? { id: 'open-other', label: t('library.short.here'), icon: next, href }
      : { id: 'open-other', label: t('library.short.tab'), icon: external, href, ...tab },
    { id: 'details', label: t('library.details'), icon: info, href: detailsHref(row) },
  ];
}
