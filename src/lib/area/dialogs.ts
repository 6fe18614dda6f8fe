import type { Component } from 'svelte';

/** What is asked over whatever page is shown, as before something is deleted. */
export interface Dialogs {
  isOpen(): boolean;
  close(): void;
  /** Fetched when the first one opens. */
  view(): Promise<{ default: Component }>;
}
