import { files, type GalleryFile } from '#gallery/files';

export interface Entry {
  /** The component's name, as it is imported. */
  name: string;
  /** After the folder it stands in. */
  family: string;
  load: () => Promise<GalleryFile>;
}

/** Every `X.gallery.svelte` of the package is an entry; the file beside a component shows that component. */
export const entries: readonly Entry[] = Object.entries(files)
  .map(([path, load]) => {
    const [, folder = '', name = ''] = /([^/]+)\/([^/]+)\.gallery\.svelte$/.exec(path) ?? [];
    const family = folder.charAt(0).toUpperCase() + folder.slice(1);
    return { name, family, load };
  })
  .toSorted((a, b) => a.family.localeCompare(b.family) || a.name.localeCompare(b.name));

/** The entries in which every word of the question occurs. */
export function search(question: string, words: ReadonlyMap<Entry, string>): Entry[] {
  const wanted = question.toLowerCase().split(/\s+/).filter(Boolean);
  return entries.filter((entry) => {
    const text = `${entry.name} ${entry.family} ${words.get(entry) ?? ''}`.toLowerCase();
    return wanted.every((word) => text.includes(word));
  });
}
