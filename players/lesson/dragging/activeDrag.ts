import { writable } from 'svelte/store';

export interface DragInfo {
  id: string | number;
  group: string | undefined;
  /** Where the pointer is in the window. */
  x: number;
  y: number;
  el: HTMLElement;
  /** Nobody takes it. */
  isCancelled?: boolean;
  /** The zone that took it. */
  takenBy?: string | number;
}

/** What somebody drags at this moment. There is one hand for the page. */
export const activeDrag = writable<DragInfo | null>(null);
