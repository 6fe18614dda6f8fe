import type { Component } from 'svelte';

export interface Entry {
  /** The component's name, as it is imported. */
  name: string;
  /** The folder it stands in. */
  family: string;
  load: () => Promise<{ default: Component; words?: string }>;
}

/** Every `X.gallery.svelte` of the package is an entry; the file beside a component shows that component. */
export const entries: readonly Entry[] = Object.entries(
  import.meta.glob<{ default: Component; words?: string }>('../**/*.gallery.svelte'),
)
  .map(([path, load]) => {
    const [, family = '', name = ''] = /([^/]+)\/([^/]+)\.gallery\.svelte$/.exec(path) ?? [];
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
