import * as icons from '@dovrane/ui/icons/roles.ts';
import type { LibraryPlace, LibrarySource } from '#lib/area/librarySource.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import {
  libraryHref,
  myArtifactsHref,
  sharedByMeHref,
  sharedWithMeHref,
  trashHref,
} from '#lib/core/routes/library.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { PRODUCT_NAME } from '#lib/core/title.ts';

export interface LibrarySection {
  id: string;
  /** Left out where the names of its places say enough. */
  label?: string | undefined;
  items: readonly LibraryPlace[];
}

interface Extras {
  /** How many things somebody has shared that the person has not seen. */
  sharedWithMe: number;
  sources: readonly LibrarySource[];
}

/** The places of the library, with the one that the address shows marked. */
export function librarySidebarSections(
  address: URL,
  t: Translate,
  { sharedWithMe, sources }: Extras,
): LibrarySection[] {
  const { pathname } = address;
  const isPinned = showsPinned(address);
  const drive = myArtifactsHref();
  const at = (href: string) => ({ href, current: pathname === href });
  return [
    {
      id: 'home',
      items: [{ ...at(libraryHref()), label: t('library.home'), icon: icons.artifact }],
    },
    {
      id: 'dovrane',
      label: sources.length > 0 ? PRODUCT_NAME : undefined,
      items: [
        {
          href: drive,
          label: t('library.mine'),
          icon: icons.driveFolder,
          current: pathname === drive && !isPinned,
        },
        {
          href: pinnedHref(),
          label: t('library.pinned'),
          icon: icons.pin,
          current: pathname === drive && isPinned,
        },
        { ...at(trashHref()), label: t('library.trash'), icon: icons.delete },
      ],
    },
    {
      id: 'shared',
      items: [
        {
          href: sharedWithMeHref(),
          label: t('library.sharedWithMe'),
          icon: icons.people,
          current: `${pathname}/`.startsWith(`${sharedWithMeHref()}/`),
          count: sharedWithMe,
        },
        { ...at(sharedByMeHref()), label: t('library.sharedByMe'), icon: icons.share },
      ],
    },
    ...sources.flatMap(({ name, places }) =>
      places ? [{ id: name, label: t(places.labelKey), items: places.at(pathname) }] : [],
    ),
  ];
}

/** What the person has pinned, wherever it lies. */
export const pinnedHref = () => withQuery(myArtifactsHref(), { pinned: '1' });

/** What the place is called that the address shows. */
export function libraryPlaceTitle(sections: readonly LibrarySection[], t: Translate): string {
  const shown = sections.flatMap(({ items }) => items).find(({ current }) => current);
  return shown?.label ?? t('library.home');
}

const showsPinned = ({ searchParams }: URL) => searchParams.get('pinned') === '1';
