import { Plugin, TextSelection } from '@tiptap/pm/state';
import { Decoration, DecorationSet, type EditorView } from '@tiptap/pm/view';

/** Whoever opens the field for other words, or for a comment, listens for it at the editor. */
export const SUGGEST = 'fe-suggest';

const MOVES: Readonly<Record<string, [direction: string, by: string]>> = {
  ArrowLeft: ['left', 'character'],
  ArrowRight: ['right', 'character'],
  ArrowUp: ['backward', 'line'],
  ArrowDown: ['forward', 'line'],
  Home: ['backward', 'lineboundary'],
  End: ['forward', 'lineboundary'],
};

/** Who may not write in a text chooses words there by the keys that everybody knows. Browsers do that only where one can write. */
export const chooseByKeys = new Plugin({
  props: {
    attributes: { tabindex: '0', 'aria-readonly': 'true' },
    decorations({ doc, selection: { empty, head } }) {
      if (!empty) return DecorationSet.empty;
      return DecorationSet.create(doc, [Decoration.widget(head, ownCaret, { key: 'own' })]);
    },
    handleDOMEvents: {
      keydown(view, event) {
        const { key, shiftKey, ctrlKey, altKey, metaKey } = event;
        const [direction, by] = MOVES[key] ?? [];
        const selection = view.dom.ownerDocument.getSelection();
        if (key === 'Enter') {
          // The field that opens is not to get it.
          event.preventDefault();
          return view.dom.dispatchEvent(new CustomEvent(SUGGEST));
        }
        if (!direction || !by || !selection || metaKey) return false;
        event.preventDefault();
        bringIn(view, selection);
        const isWord = (ctrlKey || altKey) && by === 'character';
        selection.modify(shiftKey ? 'extend' : 'move', direction, isWord ? 'word' : by);
        takeOver(view, selection);
        return true;
      },
    },
  },
});

function ownCaret(): HTMLElement {
  const caret = document.createElement('span');
  caret.className = 'fe-own-caret';
  return caret;
}

/** The browser tells of it later, and the next key may come before. */
function takeOver(view: EditorView, selection: Selection): void {
  const { anchorNode, anchorOffset, focusNode, focusOffset } = selection;
  if (!anchorNode || !focusNode || !view.dom.contains(focusNode)) return;
  const { doc, tr } = view.state;
  const anchor = doc.resolve(view.posAtDOM(anchorNode, anchorOffset));
  const head = doc.resolve(view.posAtDOM(focusNode, focusOffset));
  view.dispatch(tr.setSelection(TextSelection.between(anchor, head)).scrollIntoView());
}

/** It may stand anywhere on the page. */
function bringIn(view: EditorView, selection: Selection): void {
  if (selection.focusNode && view.dom.contains(selection.focusNode)) return;
  const { node, offset } = view.domAtPos(view.state.selection.head);
  selection.collapse(node, offset);
}
