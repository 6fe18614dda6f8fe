/*
 * Decides what is offered for the chosen items and in which order: attaching first, then what
 * suits a single item, then deletion. Nothing is carried out here. An act has either a link or a
 * callback of the given place, so the page keeps the state and this code stays free of it. Acts
 * that do not apply are left out, while those that are just blocked for now come back disabled.
 */
import * as icons from '@dovrane/ui/icons/roles.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { START_FILES_MAX, startHref } from '#lib/core/routes/threads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { LibraryAct } from '#lib/library/libraryRow.ts';
import type { ListedItem } from '../m365Sharing.ts';
import { microsoftAppOf } from '../microsoftApps.ts';

/** The page that lists the items, as far as acts reach into it. */
export interface MicrosoftActPlace {
  t: Translate;
  /** More of the folder is being read, of which the choice will be. */
  reading: boolean;
  /**
   * Also decides about renaming, not just deletion.
   */
  isDeletable: (item: ListedItem) => boolean;
  /**
   * Undefined where there is nothing to open; the act is then left out.
   */
  hrefOf: (item: ListedItem) => string | undefined;
  /** The same page with other members in its address. */
  hrefWith: (members: Record<'link' | 'as' | 'details', string | undefined>) => string;
  askToDelete: (items: readonly ListedItem[]) => void;
  rename: (item: ListedItem) => void;
  opened: (item: ListedItem) => void;
}

/** What can be done with the chosen files and folders. */
export function microsoftActsOn(
  items: readonly ListedItem[],
  place: MicrosoftActPlace,
): LibraryAct[] {
  const { t, reading, isDeletable, askToDelete } = place;
  // `others` being empty is what marks a single choice further down.
  const [only, ...others] = items;
  if (!only) return [];
  const tooMany = items.length > START_FILES_MAX;
  // One folder among the items is enough to withdraw attaching for all of them.
  const mayAttach =
    isChannelAvailable('attachment:fromMicrosoft') && items.every(({ kind }) => kind === 'file');
  // Has a `reason` or an `href`, not both, so a choice over the limit has no link that could be
  // followed.
  const attach: LibraryAct = {
    id: 'attach',
    label: t('library.short.attach'),
    hint: t('library.attach'),
    icon: icons.discussion,
    primary: true,
    ...(tooMany
      ? { disabled: true, reason: t('library.attachTooMany', { n: START_FILES_MAX }) }
      : { href: startHref(null, { microsoft: items.map(m365ItemKey) }) }),
  };
  // Disabled while more is being read: the choice is about to grow, and the click would pass on
  // the smaller one.
  const remove: LibraryAct = {
    id: 'delete',
    label: t('artifacts.microsoft.deletion.delete'),
    icon: icons.delete,
    rule: true,
    disabled: reading,
    onclick: () => askToDelete(items),
  };
  // Deletion needs every item to be deletable; for 4 that are and 1 that is not, it is not offered
  // at all.
  return [
    ...(mayAttach ? [attach] : []),
    ...(others.length === 0 ? actsOnOne(only, place) : []),
    ...(items.every(isDeletable) ? [remove] : []),
  ];
}

function actsOnOne(item: ListedItem, place: MicrosoftActPlace): LibraryAct[] {
  const { t, isDeletable, hrefWith } = place;
  const key = m365ItemKey(item);
  // Each link starts from all three members undefined, which removes them from the address.
  // Without this, opening the details would keep a `link` left by an earlier act.
  const address = { link: undefined, as: undefined, details: undefined };
  const rename: LibraryAct = {
    id: 'rename',
    label: t('common.rename'),
    icon: icons.rename,
    onclick: () => place.rename(item),
  };
  // Needs both an item that may be changed and a channel that can rename.
  const renames = isDeletable(item) && isChannelAvailable('m365:renameItem') ? [rename] : [];
  // Folders get no linking, import or details.
  if (item.kind === 'folder') return [...openAct(item, place), ...renames];
  // Importing is the same address as linking with `as` set to `copy` beside the key.
  return [
    {
      id: 'link',
      label: t('library.short.link'),
      hint: t('library.m365LinkToMine'),
      icon: icons.link,
      href: hrefWith({ ...address, link: key }),
    },
    {
      id: 'import',
      label: t('library.short.import'),
      hint: t('library.m365ImportCopy'),
      icon: icons.download,
      href: hrefWith({ ...address, link: key, as: 'copy' }),
    },
    ...openAct(item, place),
    ...renames,
    {
      id: 'details',
      label: t('library.details'),
      icon: icons.info,
      rule: true,
      href: hrefWith({ ...address, details: key }),
    },
  ];
}

function openAct(item: ListedItem, { t, hrefOf, opened }: MicrosoftActPlace): LibraryAct[] {
  // Where the link leads is up to the page: a folder may be listed here, a file opens where it
  // lies.
  const href = hrefOf(item);
  if (href === undefined) return [];
  const open = { id: 'open', label: t('library.open'), href };
  // A folder opens in the same tab and is not reported; a file below gets a new tab and calls
  // `opened`.
  if (item.kind === 'folder') return [{ ...open, icon: icons.driveFolder }];
  // Found by the file's name; without a known app the act just has no hint.
  const app = microsoftAppOf(item.name);
  return [
    {
      ...open,
      icon: icons.external,
      target: '_blank',
      ...(app !== undefined && { hint: t('library.openInApp', { app }) }),
      // Runs beside the link and does not replace it: the browser still follows `href`.
      onclick: () => opened(item),
    },
  ];
}
