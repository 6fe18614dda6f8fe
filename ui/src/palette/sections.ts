import type { PaletteEntry } from './asker.ts';

export interface PaletteGroup {
  id: string;
  title: string;
}

interface Section extends PaletteGroup {
  entries: PaletteEntry[];
  /** The position of its first entry among all that are shown. */
  from: number;
}

/** The groups that have entries, in their order. */
export function sectionsOf(
  groups: readonly PaletteGroup[],
  entries: readonly PaletteEntry[],
): Section[] {
  let from = 0;
  return groups.flatMap((group) => {
    const own = entries.filter((entry) => entry.group === group.id);
    const section = { ...group, entries: own, from };
    from += own.length;
    return own.length > 0 ? [section] : [];
  });
}
