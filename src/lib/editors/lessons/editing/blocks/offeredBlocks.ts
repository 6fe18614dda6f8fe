import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import type { Node } from '@tiptap/pm/model';
import { lessonSchema } from '../document/schema.ts';
import { lessonWords, type PlainLessonWord } from '../texts/lessonWords.ts';
import type { SlashEntry } from '../view/slashMenu.svelte.ts';

type NameIn<Group extends string> = PlainLessonWord extends infer Word
  ? Word extends `${Group}.${infer Name}`
    ? Name
    : never
  : never;

interface Kind {
  key: NameIn<'blocks'> & NameIn<'blockHints'>;
  /** How files call it, where that is not the key. */
  type?: string;
  group: NameIn<'groups'>;
  /** Among those of `EditorIcon`. */
  ico: string;
  /** What one can type in its place at the beginning of a line. */
  typed?: string;
  make: () => Node;
}

const { nodes } = lessonSchema;

/** What people can put into a lesson, in the order in which it is offered: in the "/" menu, the palette and the library. */
const KINDS: readonly Kind[] = [
  { key: 'paragraph', group: 'text', ico: 'pilcrow', make: () => nodes.paragraph.create() },
  {
    key: 'heading',
    group: 'text',
    ico: 'heading-2',
    typed: '#',
    make: () => nodes.heading.create({ level: 2, variant: 'h2' }),
  },
  {
    key: 'subheading',
    type: 'heading',
    group: 'text',
    ico: 'heading-3',
    typed: '##',
    make: () => nodes.heading.create({ level: 3, variant: 'h3' }),
  },
  { key: 'quote', group: 'text', ico: 'quote', typed: '>', make: () => nodes.quote.create() },
  { key: 'callout', group: 'text', ico: 'info', make: () => nodes.callout.create() },
  {
    key: 'code_snippet',
    group: 'text',
    ico: 'code',
    typed: '```',
    make: () => nodes.code_block.create(),
  },
  { key: 'image', group: 'media', ico: 'image', make: () => nodes.image.create() },
  { key: 'divider', group: 'structure', ico: 'minus', make: () => nodes.divider.create() },
];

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
  return KINDS.map(({ key, type = key, group, ...kind }) => ({
    ...kind,
    key,
    type,
    group: words(`groups.${group}`),
    label: words(`blocks.${key}`),
    hint: words(`blockHints.${key}`),
  }));
}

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
