import type { PlaceInBlock } from '@dovrane/engines/lessons/together/carets.ts';
import { TextSelection, type EditorState } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { placeOfBlock } from './alignDoc.ts';

/** Nothing while something is selected. */
export function caretIn({ selection: { empty, $head } }: EditorState): PlaceInBlock | undefined {
  if (!empty || $head.depth < 2) return undefined;
  return { block: String($head.node(2).attrs['nodeId']), at: $head.parentOffset };
}

export function moveCaret(
  view: Pick<EditorView, 'state' | 'dispatch'>,
  { block, at }: PlaceInBlock,
): void {
  const { doc, tr, selection } = view.state;
  const begin = placeOfBlock(doc, block);
  const node = begin === undefined ? null : doc.nodeAt(begin);
  if (begin === undefined || !node) return;
  const place = begin + 1 + Math.min(at, node.content.size);
  if (selection.head !== place) {
    view.dispatch(tr.setSelection(TextSelection.create(doc, place)));
  }
}

/** Whether the last key deletes what stands behind the caret. */
export class DeletingKey {
  isForward = false;
  readonly stop: () => void;

  constructor(dom: EventTarget) {
    const look = (event: Event) => (this.isForward = isForward(event));
    // Browsers tell of a key, those of phones only of what it does. The editor may handle it at once.
    const types = ['keydown', 'beforeinput'];
    for (const type of types) dom.addEventListener(type, look, true);
    this.stop = () => {
      for (const type of types) dom.removeEventListener(type, look, true);
    };
  }
}

const isForward = (event: Event): boolean =>
  ('key' in event && event.key === 'Delete') ||
  ('inputType' in event && String(event.inputType).endsWith('Forward'));
