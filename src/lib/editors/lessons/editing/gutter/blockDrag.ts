import { PluginKey, type EditorState, type StateField } from '@tiptap/pm/state';
import { Decoration, DecorationSet, type EditorView } from '@tiptap/pm/view';
import { dropBlock } from '../blocks/changeBlocks.ts';
import { lessonSchema } from '../document/schema.ts';
import { blockAt } from '../view/blockCommands.ts';
import { dropTargetAt } from './dropTargetAt.ts';

/** A block that is being dragged, and the one by which it would land. */
interface Drag {
  dragFrom?: number;
  dropAt?: number;
  dropAfter?: boolean;
}

type Told = Drag | 'clear' | undefined;

const dragging = new PluginKey<Drag>('lesson-drag');

export const dragState: { key: PluginKey<Drag>; state: StateField<Drag> } = {
  key: dragging,
  state: {
    init: () => ({}),
    apply(tr, drag) {
      const told: Told = tr.getMeta(dragging);
      if (told === 'clear') return {};
      if (told) return { ...drag, ...told };
      if (drag.dragFrom === undefined || !tr.docChanged) return drag;
      // Others may write meanwhile.
      const { pos, deleted } = tr.mapping.mapResult(drag.dragFrom, 1);
      return deleted ? {} : { dragFrom: pos };
    },
  },
};

/** Marks the block in which somebody is, and where a dragged one would land. */
export function blockDecorations(state: EditorState): DecorationSet {
  const { dropAt, dropAfter } = dragging.getState(state) ?? {};
  const marks: Decoration[] = [];
  const mark = (place: number, looks: Record<string, string>) => {
    const block = state.doc.nodeAt(place);
    if (block) marks.push(Decoration.node(place, place + block.nodeSize, looks));
  };
  const own = blockAt(state);
  const { type, attrs } = (own && state.doc.nodeAt(own.from)) ?? {};
  if (own) {
    const isHeading = type === lessonSchema.nodes.heading;
    mark(own.from, { class: 'sel', ...(isHeading && { 'data-btag': `H${attrs?.['level']}` }) });
  }
  if (dropAt !== undefined) mark(dropAt, { class: dropAfter ? 'drop-after' : 'drop-before' });
  return DecorationSet.create(state.doc, marks);
}

/** How far beside the text something can be dropped. */
const BESIDE = 120;

/** From the moment in which somebody drags the block at a place. */
export function dragBlock(view: EditorView, from: number): void {
  const events = new AbortController();
  const options = { capture: true, signal: events.signal };
  const tell = (told: Told) => view.dispatch(view.state.tr.setMeta(dragging, told));

  /** It is ours, and neither the editor nor a page that takes files hears of it. */
  const targetOf = (event: DragEvent) => {
    const { left, right } = view.dom.getBoundingClientRect();
    if (event.clientX < left - BESIDE || event.clientX > right + BESIDE) return undefined;
    event.preventDefault();
    event.stopPropagation();
    return dropTargetAt(view, event.clientY);
  };
  const end = () => {
    events.abort();
    if (!view.isDestroyed) tell('clear');
  };

  document.addEventListener(
    'dragover',
    (event) => {
      if (view.isDestroyed) return end();
      const target = targetOf(event);
      const { dropAt, dropAfter } = dragging.getState(view.state) ?? {};
      if (target && (target.start !== dropAt || target.after !== dropAfter))
        tell({ dropAt: target.start, dropAfter: target.after });
    },
    options,
  );
  document.addEventListener(
    'drop',
    (event) => {
      const { dragFrom } = dragging.getState(view.state) ?? {};
      const target = targetOf(event);
      end();
      if (!target || dragFrom === undefined) return;
      dropBlock(dragFrom, target)(view.state, view.dispatch);
      view.focus();
    },
    options,
  );
  document.addEventListener('dragend', end, options);
  tell({ dragFrom: from });
}
