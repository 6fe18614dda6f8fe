import type { Component } from 'svelte';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { ViewerKey } from '#lib/loading/viewers/viewers.svelte.ts';
import { areas } from '../../areas.ts';

type ViewerLoader = () => Promise<{ default: Component }>;

/** What opens over the pages, as the areas hand it in. */
export const VIEWER_LOADERS: ReadonlyMap<ViewerKey, ViewerLoader> = new Map(
  areas.flatMap((area) =>
    (area.viewers ?? []).map(({ key, view }) => [key, () => fetchFrom(area, view)]),
  ),
);
