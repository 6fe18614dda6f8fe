import { beforeAll, expect, test } from 'vitest';
import * as icons from '@dovrane/ui/icons/roles.ts';
import type { LibrarySource } from '#lib/area/librarySource.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { libraryUpTarget } from '../libraryUpTarget.ts';
import { libraryPlaceTitle, librarySidebarSections } from './sections.ts';

beforeAll(() => speak('en'));

const at = (path: string) => new URL(path, 'http://client');

const cloud: LibrarySource = {
  name: 'cloud',
  labelKey: 'common.files',
  places: {
    labelKey: 'common.files',
    at: (pathname) => [
      {
        href: '/library/cloud',
        label: 'Cloud',
        icon: icons.cloud,
        current: pathname === '/library/cloud',
      },
    ],
  },
  search: async () => ({ places: [] }),
};

test.each([
  ['/library', 'Library'],
  ['/library/mine?folder=f1', 'My files'],
  ['/library/mine?pinned=1', 'Pinned'],
  ['/library/trash', 'Trash'],
  ['/library/shared/f1', 'Shared with me'],
  ['/library/shared-by-me', 'Shared by me'],
  ['/library/cloud', 'Cloud'],
  ['/library/search?q=a', 'Library'],
])('%s is "%s"', (path, title) => {
  const sections = librarySidebarSections(at(path), t, { sharedWithMe: 0, sources: [cloud] });
  const marked = sections.flatMap(({ items }) => items).filter(({ current }) => current);
  expect(marked.length).toBeLessThanOrEqual(1);
  expect(libraryPlaceTitle(sections, t)).toBe(title);
});

const folder = { folderId: 'inner', name: 'Spring', projectId: null, position: 0 };

test.each([
  [
    '/library/mine?folder=inner&start=50&kind=image',
    'outer',
    '/library/mine?folder=outer&kind=image',
  ],
  ['/library/mine?folder=inner', null, '/library/mine'],
  ['/library/mine?folder=unknown', null, undefined],
  ['/library/mine', null, undefined],
])('one goes up from %s', (path, parentFolderId, up) => {
  const folders = [{ ...folder, parentFolderId }];
  expect(libraryUpTarget(at(path), { drive: { folders } }, [])?.up).toBe(up);
  // What the page has not loaded, the shared list of folders may know.
  expect(libraryUpTarget(at(path), { drive: null }, folders)?.up).toBe(up);
});
