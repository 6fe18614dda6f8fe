import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import { lessonWords } from '../texts/lessonWords.ts';
import type { SlashEntry } from '../view/slashMenu.svelte.ts';
import { BLOCK_KINDS } from './blockKinds.ts';

export interface OfferedBlock extends SlashEntry {
  /** As files call it. */
  type: string;
  /** What it is for. */
  hint: string;
  typed?: string | undefined;
}

export interface BlockGroup {
  group: string;
  items: readonly OfferedBlock[];
}

/** In the language in use. */
export function offeredBlocks(): OfferedBlock[] {
  const words = lessonWords();
  return BLOCK_KINDS.map(({ key, type = key, group, ...kind }) => ({
    ...kind,
    key,
    type,
    group: words(`groups.${group}`),
    label: words(`blocks.${key}`),
    hint: words(`blockHints.${key}`),
  }));
}

/** As people call it. */
export const nameOfType = (type: string): string =>
  offeredBlocks().find((one) => one.type === type)?.label ?? type;

export const blockGroups = (): BlockGroup[] =>
  [...Map.groupBy(offeredBlocks(), ({ group }) => group)].map(([group, items]) => ({
    group,
    items,
  }));

/** What fits the word after "/": any part of a name, in the person's language or as files call it. */
export function slashEntries(query: string): OfferedBlock[] {
  const asked = foldDiacritics(query);
  return offeredBlocks().filter(({ key, label }) =>
    foldDiacritics(`${label} ${key}`).includes(asked),
  );
}

const PLACEHOLDERS = ['paragraph', 'heading', 'quote', 'callout', 'code_block'] as const;

/** What an empty block says that it is for, by the name of its node. */
export function placeholderOf(type: string): string | undefined {
  const known = PLACEHOLDERS.find((one) => one === type);
  return known && lessonWords()(`placeholders.${known}`);
}
