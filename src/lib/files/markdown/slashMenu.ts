import { Extension, type Editor, type Range } from '@tiptap/core';
import { Suggestion } from '@tiptap/suggestion';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** Something that "/" offers to put into a text. */
export interface SlashItem {
  id: string;
  icon?: IconSource;
  /** Letters in place of an icon. */
  glyph?: string;
  titleKey: PlainTextKey;
  /** Puts it where "/" and what follows it was typed. */
  run(place: { editor: Editor; range: Range }): void;
}

/** The menu, which the editor fills and its owner draws. */
export interface SlashState {
  open: boolean;
  items: readonly SlashItem[];
  /** The highlighted one. */
  index: number;
  commit(item: SlashItem): void;
  /** In the window. */
  position: { x: number; y: number };
}

export interface SlashOptions {
  state: SlashState | null;
  /** What is offered for the words after "/". */
  commands(query: string): readonly SlashItem[];
}

export const slashMenu = Extension.create<SlashOptions>({
  name: 'slash',
  addOptions: () => ({ state: null, commands: () => [] }),
  addProseMirrorPlugins() {
    const { state: menu, commands } = this.options;
    if (!menu) return [];
    const place = (rect: DOMRect | null | undefined) => {
      if (rect) menu.position = { x: rect.left, y: rect.bottom + 6 };
    };
    return [
      Suggestion<SlashItem, SlashItem>({
        editor: this.editor,
        char: '/',
        // Code has no use for it, and a cell no room.
        allow: ({ state }) => {
          const { $from } = state.selection;
          return (
            !$from.parent.type.spec.code && $from.node(-1).type.spec['tableRole'] === undefined
          );
        },
        command: ({ editor, range, props: item }) => item.run({ editor, range }),
        render: () => ({
          onStart({ query, command, clientRect }) {
            menu.position = { x: 80, y: 80 };
            place(clientRect?.());
            Object.assign(menu, { items: commands(query), index: 0, commit: command, open: true });
          },
          onUpdate({ query, command, clientRect }) {
            place(clientRect?.());
            menu.items = commands(query);
            menu.commit = command;
            menu.index = Math.max(0, Math.min(menu.index, menu.items.length - 1));
          },
          onExit() {
            Object.assign(menu, { items: [], open: false });
          },
          onKeyDown({ event: { key } }) {
            if (!menu.open) return false;
            const item = menu.items[menu.index];
            const count = Math.max(1, menu.items.length);
            if (key === 'ArrowDown') menu.index = (menu.index + 1) % count;
            else if (key === 'ArrowUp') menu.index = (menu.index + count - 1) % count;
            else if (key === 'Escape') menu.open = false;
            else if (key === 'Enter' && item) menu.commit(item);
            else return false;
            return true;
          },
        }),
      }),
    ];
  },
});
