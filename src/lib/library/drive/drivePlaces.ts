import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { folderPathOf } from '../folders.svelte.ts';
import type { FolderCrumb } from '../libraryRow.ts';
import type { LibraryFolder } from '../records.ts';
import { isFiltered, isSearch, type DriveState } from './driveState.ts';

/** Where in the drive somebody is, and what lies there beside files. */

interface Place {
  state: DriveState;
  folders: readonly LibraryFolder[];
  projects: readonly { id: string; name: string }[];
  href: (patch: Partial<DriveState>) => string;
  t: Translate;
}

/** The folders in the open one. What narrows a list narrows it to files. */
export function foldersOf({ state, folders }: Pick<Place, 'state' | 'folders'>): LibraryFolder[] {
  if (isFiltered(state)) return [];
  const { folder, project } = state;
  return folders
    .filter(({ parentFolderId }) => parentFolderId === folder)
    .filter(({ projectId }) => project === null || (projectId ?? 'none') === project)
    .toSorted((one, other) => one.name.localeCompare(other.name, undefined, { numeric: true }));
}

const MOST_NAMED = 6;

/** Folders that somebody who searches may mean. */
export function foldersNamed({ state, folders }: Pick<Place, 'state' | 'folders'>) {
  const wanted = foldDiacritics(state.q);
  if (wanted === '') return [];
  return folders.filter(({ name }) => foldDiacritics(name).includes(wanted)).slice(0, MOST_NAMED);
}

/** The way from all files to the open folder. A search looks everywhere. */
export function driveCrumbs({ state, folders, projects, href, t }: Place): FolderCrumb[] {
  const { pinned, project, folder } = state;
  const top = { folder: null, details: null };
  if (pinned) return [{ label: t('library.pinned') }];
  const root = { label: t('library.mine'), href: href({ ...top, project: null }), folderId: null };
  const own = projects.find(({ id }) => id === project);
  const path = isSearch(state) ? [] : folderPathOf(folders, folder);
  return [
    root,
    ...(own ? [{ label: own.name, href: href(top) }] : []),
    ...path.map(({ folderId, name }) => ({
      label: name,
      href: href({ folder: folderId }),
      folderId,
    })),
  ];
}

/** What narrows the list and stands nowhere else on the page, each with the address without it. */
export function activeFilters({ state, projects, href, t }: Omit<Place, 'folders'>) {
  const { project, recency } = state;
  const projectName =
    project === 'none' ? t('artifacts.noProject') : projects.find(({ id }) => id === project)?.name;
  return [
    ...(recency ? [{ label: t(`library.period.${recency}`), href: href({ recency: null }) }] : []),
    ...(projectName ? [{ label: projectName, href: href({ project: null }) }] : []),
  ];
}
