import { kindOf, type ContextMenu, type KindName } from '#lib/area/things.ts';
import { createOpenState } from '#lib/core/dialogState.svelte.ts';
import type { GivenAs, HandedIn } from '#lib/core/handedIn.ts';

/** What the menu is about: a thing of any area, as lists show it. */
export type ContextTarget = {
  [Kind in KindName]: { type: Kind; item: GivenAs<HandedIn<'things'>, Kind> };
}[KindName];

interface OpenedAt {
  /** On the screen, in pixels. */
  x: number;
  y: number;
  target: ContextTarget;
}

export const contextMenu = createOpenState<OpenedAt>();

/** Opens the menu where the pointer is, or at the element that has the focus, in place of the browser's. */
export function openContextMenu(event: MouseEvent, target: ContextTarget): void {
  event.preventDefault();
  contextMenu.open({ x: event.clientX, y: event.clientY, target });
}

/** Undefined for a kind that has none. */
export async function menuOf({ type, item }: ContextTarget): Promise<ContextMenu | undefined> {
  return kindOf(type)?.contextMenu?.(item);
}
