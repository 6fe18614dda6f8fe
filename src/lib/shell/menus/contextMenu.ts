import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import { createOpenState } from '#lib/core/dialogState.svelte.ts';

/** What the menu is about. */
export interface ContextTarget {
  type: 'thread';
  item: Thread;
}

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
