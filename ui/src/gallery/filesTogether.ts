import type { GalleryFile } from './filesApart.ts';

const loaded = import.meta.glob<GalleryFile>('../**/*.gallery.svelte', { eager: true });

/** The gallery searches all files as soon as it opens, so they are built into one download. */
export const files = Object.fromEntries(
  Object.entries(loaded).map(([path, file]) => [path, async () => file]),
);
