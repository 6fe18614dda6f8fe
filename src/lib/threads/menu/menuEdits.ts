/**
 * Changes to the menu show at once, then the service is told. A failure is said and not undone: the
 * reading that follows each edit brings what the service has.
 */
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { MenuPlacement } from '#lib/bridge/channels/threadMenu.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { placeInMenu, placementIn, removeSectionFromMenu } from './placeInMenu.ts';
import type { ThreadArrangement, ThreadMenu, ThreadSection } from './readThreadMenu.ts';
import {
  beginMenuEdit,
  endMenuEdit,
  requestThreadMenuRefresh,
  threadMenu,
} from '../threadMenu.svelte.ts';

/** Answers whether the service took the change. */
export async function editThreadMenu(
  change: (menu: ThreadMenu) => ThreadMenu,
  tell: () => Promise<unknown>,
): Promise<boolean> {
  beginMenuEdit();
  const menu = threadMenu.get();
  if (menu) threadMenu.set(change(menu));
  try {
    await tell();
    return true;
  } catch (failure) {
    notSaved(failure);
    return false;
  } finally {
    endMenuEdit();
    requestThreadMenuRefresh();
  }
}

export function placeThread(threadId: string, placement: MenuPlacement): Promise<boolean> {
  const { sectionId, pinned } = placement;
  return editThreadMenu(
    (menu) => placeInMenu(menu, threadId, placement),
    () => getBridge().invoke('threadMenu:place', { threadId, sectionId, pinned }),
  );
}

export function setPinnedFolded(folded: boolean): Promise<boolean> {
  return editThreadMenu(
    arranged((arrangement) => ({ ...arrangement, pinnedFolded: folded })),
    () => getBridge().invoke('threadMenu:patch', { pinnedFolded: folded }),
  );
}

export function setSectionFolded(sectionId: string, folded: boolean): Promise<boolean> {
  return editThreadMenu(
    inSection(sectionId, (section) => ({ ...section, folded })),
    () => getBridge().invoke('threadMenu:patchSection', { sectionId, folded }),
  );
}

export function renameSection(sectionId: string, name: string): Promise<boolean> {
  return editThreadMenu(
    inSection(sectionId, (section) => ({ ...section, name })),
    () => getBridge().invoke('threadMenu:patchSection', { sectionId, name }),
  );
}

export function deleteSection(sectionId: string): Promise<boolean> {
  return editThreadMenu(
    (menu) => removeSectionFromMenu(menu, sectionId),
    () => getBridge().invoke('threadMenu:deleteSection', { sectionId }),
  );
}

/** Makes a section, with a thread in it when one is named. */
export async function createSection(name: string, threadId?: string): Promise<void> {
  let sectionId: string;
  try {
    const section = await getBridge().invoke('threadMenu:createSection', { name });
    sectionId = section.id;
    const menu = threadMenu.get();
    if (menu) threadMenu.set(withSection(menu, { ...section, threads: [], total: 0 }));
  } catch (failure) {
    notSaved(failure);
    return;
  }
  if (threadId === undefined) requestThreadMenuRefresh();
  else await placeThread(threadId, { sectionId, pinned: false });
}

/** Where a thread stands; the service knows of those that the menu does not hold. */
export function placementOf(
  arrangement: ThreadArrangement,
  threadId: string,
  read: (threadId: string) => Promise<MenuPlacement>,
): MenuPlacement | Promise<MenuPlacement> {
  return placementIn(arrangement, threadId) ?? read(threadId);
}

function notSaved(failure: unknown): void {
  console.error('[threads] a change of the menu was not saved', failure);
  toast(translate('sidebar.menuNotSaved'), 'bad');
}

function arranged(change: (arrangement: ThreadArrangement) => ThreadArrangement) {
  return (menu: ThreadMenu): ThreadMenu => ({
    ...menu,
    arrangement: menu.arrangement && change(menu.arrangement),
  });
}

function inSection(sectionId: string, change: (section: ThreadSection) => ThreadSection) {
  return arranged((arrangement) => ({
    ...arrangement,
    sections: arrangement.sections.map((section) =>
      section.id === sectionId ? change(section) : section,
    ),
  }));
}

/** A reading may have brought the section already. */
function withSection(menu: ThreadMenu, section: ThreadSection): ThreadMenu {
  return arranged(({ sections, ...arrangement }) => ({
    ...arrangement,
    sections: sections.some(({ id }) => id === section.id) ? sections : [...sections, section],
  }))(menu);
}
