import type { Component } from 'svelte';
import type { ViewerKey } from '#lib/loading/viewers/viewers.svelte.ts';

type ViewerLoader = () => Promise<{ default: Component }>;

/** What opens over the pages. Each is fetched when somebody opens it, and then stays. */
export const VIEWER_LOADERS: ReadonlyMap<ViewerKey, ViewerLoader> = new Map<
  ViewerKey,
  ViewerLoader
>([
  ['shell', () => import('#lib/runs/views/viewers/ShellViewer.svelte')],
  ['editDiff', () => import('#lib/runs/views/viewers/EditDiffViewer.svelte')],
]);
