import { NodeSelection, Plugin, TextSelection, type EditorState } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { lessonSchema } from '../document/schema.ts';
import { enterBlock } from './enterBlock.ts';
import { slashMenu, type SlashEntry } from './slashMenu.svelte.ts';

/** What stands there after "/". */
export interface SlashQuery {
  blockPos: number;
  blockSize: number;
  query: string;
}

/** A "/" alone at the beginning of a block, and the word behind it. */
export function slashQueryIn({ selection }: EditorState): SlashQuery | undefined {
  const { $from, empty } = selection;
  const { parent } = $from;
  if (!empty || $from.depth !== 2 || !parent.isTextblock) return undefined;
  if (parent.type === lessonSchema.nodes.code_block) return undefined;
  if ($from.parentOffset !== parent.content.size) return undefined;
  const [, query] = /^\/([^\s/]*)$/.exec(parent.textContent) ?? [];
  return query === undefined
    ? undefined
    : { blockPos: $from.before(), blockSize: parent.nodeSize, query };
}

/** `entriesFor` answers what fits the word after "/". */
export function slashPlugin(entriesFor: (query: string) => readonly SlashEntry[]): Plugin {
  let last: SlashQuery | undefined;
  let dismissed: string | undefined;
  let shown = '';

  function pick(view: EditorView, entry: SlashEntry): void {
    const place = slashQueryIn(view.state) ?? last;
    last = undefined;
    dismissed = undefined;
    slashMenu.close();
    if (!place) return;
    const { blockPos, blockSize } = place;
    const node = entry.make();
    const { tr } = view.state;
    tr.replaceWith(blockPos, blockPos + blockSize, node);
    tr.setSelection(
      node.isTextblock
        ? TextSelection.near(tr.doc.resolve(blockPos + 1))
        : NodeSelection.create(tr.doc, blockPos),
    );
    view.dispatch(tr.scrollIntoView());
    view.focus();
    enterBlock(view);
  }

  function show(view: EditorView): void {
    const found = slashQueryIn(view.state);
    if (!found) {
      dismissed = undefined;
      if (slashMenu.owner === view) slashMenu.close();
      return;
    }
    last = found;
    if (found.query === dismissed) return;
    dismissed = undefined;
    const { left, bottom } = view.coordsAtPos(view.state.selection.from);
    const items = entriesFor(found.query);
    const sel = found.query === shown ? Math.min(slashMenu.sel, items.length - 1) : 0;
    shown = found.query;
    Object.assign(slashMenu, {
      items,
      sel: Math.max(0, sel),
      left,
      top: bottom,
      owner: view,
      onPick: (entry: SlashEntry) => pick(view, entry),
      open: items.length > 0,
    });
  }

  return new Plugin({
    view: () => ({
      update: show,
      destroy() {
        slashMenu.close();
      },
    }),
    props: {
      handleKeyDown(view, { key, ctrlKey, metaKey, altKey, shiftKey }) {
        if (!slashMenu.open || slashMenu.owner !== view) return false;
        const { items, sel } = slashMenu;
        const isPlain = !(ctrlKey || metaKey || altKey || shiftKey);
        if (isPlain && key === 'ArrowDown') slashMenu.sel = Math.min(items.length - 1, sel + 1);
        else if (isPlain && key === 'ArrowUp') slashMenu.sel = Math.max(0, sel - 1);
        else if (key === 'Escape') {
          dismissed = last?.query;
          slashMenu.close();
        } else if (key === 'Enter') {
          const entry = items[sel];
          if (entry) pick(view, entry);
        } else return false;
        return true;
      },
    },
  });
}
