import type { ChainedCommands, Editor } from '@tiptap/core';
import type { MenuItemRecord } from '@dovrane/ui';
import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';
import { bulletList, numberedList, paragraph, table } from '@dovrane/ui/icons/format.ts';
import { code, quote, todo } from '@dovrane/ui/icons/roles.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { inText } from './inText.ts';
import type { BlockType } from './selectionFacts.ts';
import type { SlashItem } from './slashMenu.ts';

const item = (
  id: string,
  titleKey: SlashItem['titleKey'],
  sign: Pick<SlashItem, 'icon' | 'glyph'>,
  put: (chain: ChainedCommands) => ChainedCommands,
): SlashItem => ({
  id,
  titleKey,
  ...sign,
  run: ({ editor, range }) => put(inText(editor).deleteRange(range)).run(),
});

const ITEMS: readonly SlashItem[] = [
  item('text', 'slashMenu.text', { icon: paragraph }, (chain) => chain.setParagraph()),
  ...([1, 2, 3] as const).map((level) =>
    item(`heading${level}`, `slashMenu.heading${level}`, { glyph: `H${level}` }, (chain) =>
      chain.setHeading({ level }),
    ),
  ),
  item('list', 'slashMenu.list', { icon: bulletList }, (chain) => chain.toggleBulletList()),
  item('numbers', 'slashMenu.numbers', { icon: numberedList }, (chain) =>
    chain.toggleOrderedList(),
  ),
  item('tasks', 'slashMenu.tasks', { icon: todo }, (chain) => chain.toggleTaskList()),
  item('quote', 'slashMenu.quote', { icon: quote }, (chain) => chain.toggleBlockquote()),
  item('code', 'slashMenu.code', { icon: code }, (chain) => chain.toggleCodeBlock()),
  item('table', 'slashMenu.table', { icon: table }, (chain) =>
    chain.insertTable({ rows: 3, cols: 3, withHeaderRow: true }),
  ),
  item('rule', 'slashMenu.rule', { glyph: '—' }, (chain) => chain.setHorizontalRule()),
];

/** What "/" offers, by any part of its name in the person's language. */
export function slashCommands(query: string): readonly SlashItem[] {
  const wanted = foldDiacritics(query);
  return ITEMS.filter(({ titleKey }) => foldDiacritics(translate(titleKey)).includes(wanted));
}

const OF_BLOCK: Readonly<Record<BlockType, string>> = {
  p: 'text',
  1: 'heading1',
  2: 'heading2',
  3: 'heading3',
  4: '',
  5: '',
  6: '',
  ul: 'list',
  ol: 'numbers',
  task: 'tasks',
};

/** What a paragraph that is there already can become. */
export function blockChoices(editor: Editor, current: BlockType): MenuItemRecord[] {
  return ITEMS.filter(({ id }) => Object.values(OF_BLOCK).includes(id)).map(
    ({ id, titleKey, icon, run }) => ({
      id,
      icon,
      label: translate(titleKey),
      checked: OF_BLOCK[current] === id,
      onclick() {
        const { from } = editor.state.selection;
        run({ editor, range: { from, to: from } });
      },
    }),
  );
}
