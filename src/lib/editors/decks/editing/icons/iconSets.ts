import filled from '@iconify-json/fa6-solid/icons.json?url';
import strokes from '@iconify-json/lucide/icons.json?url';
import * as v from 'valibot';

/** As decks and the pane name them: filled icons, and such that are drawn in strokes. */
export type IconSetId = 'fa' | 'lucide';

export interface Icon {
  name: string;
  label: string;
  /** What stands in the SVG element; its colour is `currentColor`. */
  body: string;
  width: number;
  height: number;
  /** What a search may name, one after the other. */
  words: string;
}

const ADDRESSES: Readonly<Record<IconSetId, string>> = { fa: filled, lucide: strokes };

const setSchema = v.object({
  width: v.number(),
  height: v.number(),
  icons: v.record(
    v.string(),
    v.object({
      body: v.string(),
      width: v.optional(v.number()),
      height: v.optional(v.number()),
      hidden: v.optional(v.boolean()),
    }),
  ),
  aliases: v.record(v.string(), v.object({ parent: v.string() })),
});

const sets = new Map<IconSetId, readonly Icon[]>();

/** Fails when the set cannot be fetched; the next call then tries again. */
export async function loadIconSet(id: IconSetId): Promise<readonly Icon[]> {
  const icons = sets.get(id) ?? iconsIn(await (await fetch(ADDRESSES[id])).json());
  sets.set(id, icons);
  return icons;
}

export function iconsIn(file: unknown): Icon[] {
  const { icons, aliases, ...usual } = v.parse(setSchema, file);
  const others = Map.groupBy(Object.entries(aliases), ([, { parent }]) => parent);
  return Object.entries(icons).flatMap(([name, { hidden, ...icon }]) => {
    if (hidden) return [];
    const aliased = (others.get(name) ?? []).map(([alias]) => alias);
    const words = [name, ...aliased].map(spaced).join(', ');
    const label = spaced(name).replace(/^./, (letter) => letter.toUpperCase());
    return [{ ...usual, ...icon, name, label, words }];
  });
}

const spaced = (name: string) => name.replaceAll('-', ' ');

export function matchingIcons(icons: readonly Icon[], query: string): readonly Icon[] {
  const asked = spaced(query.trim().toLowerCase());
  return asked ? icons.filter(({ words }) => words.includes(asked)) : icons;
}
