import type { Component } from 'svelte';
import type { ViewerKey } from '#lib/loading/viewers/viewers.svelte.ts';

/** Shows something over the pages; `openViewer` opens it with what it shows. */
export interface Viewer {
  key: ViewerKey;
  /** Fetched with the first opening. */
  view(): Promise<{ default: Component }>;
}
