import { Plugin, TextSelection } from '@tiptap/pm/state';
import { blockAt } from '../view/blockCommands.ts';

/** The arrows lead from the text into the heads of sections, as if all were one text. */
export const sectionKeys = new Plugin({
  props: {
    handleKeyDown(view, { key, shiftKey, altKey, ctrlKey, metaKey }) {
      if ((key !== 'ArrowUp' && key !== 'ArrowDown') || shiftKey || altKey || ctrlKey || metaKey)
        return false;
      const isUp = key === 'ArrowUp';
      const { doc, selection } = view.state;
      const own = blockAt(view.state);
      if (!own) return false;
      const $block = doc.resolve(own.from);
      if (own.index !== (isUp ? 0 : $block.parent.childCount - 1)) return false;
      if (selection instanceof TextSelection && !view.endOfTextblock(isUp ? 'up' : 'down'))
        return false;
      const section = view.nodeDOM(isUp ? $block.before(1) : $block.after(1));
      if (!(section instanceof Element)) return false;
      const line = section.querySelector<HTMLElement>(
        `[data-section-head] [data-line="${isUp ? 'subtitle' : 'title'}"] textarea`,
      );
      line?.focus();
      return line !== null;
    },
  },
});
