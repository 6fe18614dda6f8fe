import type { HandedIn } from '#lib/core/handedIn.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import { fetchFrom } from './fetchFrom.ts';

/** What shows files that need a program of their own. */
export type FileViewSlot = {
  /** A category of files, such as "wordDocument", or an ending, such as ".tex". */
  of: string;
} & (
  | { load: () => Promise<{ default: HandedIn<'fileView'> }> }
  /** For files that are too long to be fetched whole before anything shows. */
  | { player: () => Promise<{ default: HandedIn<'filePlayer'> }> }
);

const fileViews = new Map<string, FileViewSlot>();

/** The start of the page or of a test hands on what the areas hand in. Each comes with the texts of its area. */
export function joinFileViews(
  areas: Iterable<{ texts?: AreaTexts; fileViews?: readonly FileViewSlot[] }>,
): void {
  for (const area of areas) {
    for (const slot of area.fileViews ?? []) {
      const bringing =
        'player' in slot
          ? { ...slot, player: () => fetchFrom(area, slot.player) }
          : { ...slot, load: () => fetchFrom(area, slot.load) };
      fileViews.set(slot.of, bringing);
    }
  }
}

export const fileViewOf = (category: string, path: string): FileViewSlot | undefined =>
  slotFor(fileViews, category, path);

/** What is for the ending of a file knows more of it than what is for its category. */
export const slotFor = <Slot>(
  slots: ReadonlyMap<string, Slot>,
  category: string,
  path: string,
): Slot | undefined =>
  slots.get(/\.\w+$/.exec(path)?.[0].toLowerCase() ?? '') ?? slots.get(category);
