import { Extension } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Plugin, PluginKey } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { currentHighlighter, loadLanguages, onLanguages } from '../colouring/highlighter.ts';
import { isKnownLanguage } from '../colouring/languages.ts';
import { tokenClass, type Tree } from '../colouring/tokenMarkup.ts';

/** A coloured piece of a block, by its places within the code. */
type Piece = readonly [from: number, to: number, colour: string];

const key = new PluginKey<DecorationSet>('codeColours');

/** Colours the code of a text in the languages that its blocks name. */
export const codeColours = Extension.create({
  name: 'codeColours',
  addProseMirrorPlugins() {
    /** A block that nobody touched is read once. */
    let known = new WeakMap<Node, Piece[]>();
    const colour = (doc: Node) => {
      const marks: Decoration[] = [];
      doc.descendants((node, place) => {
        if (node.type.name !== 'codeBlock') return !node.isTextblock;
        const pieces = known.get(node) ?? piecesOf(node);
        known.set(node, pieces);
        for (const [from, to, name] of pieces) {
          marks.push(Decoration.inline(place + 1 + from, place + 1 + to, { class: name }));
        }
        return false;
      });
      return DecorationSet.create(doc, marks);
    };
    return [
      new Plugin<DecorationSet>({
        key,
        state: {
          init: (_config, { doc }) => colour(doc),
          apply: (transaction, marks) =>
            transaction.docChanged || transaction.getMeta(key) ? colour(transaction.doc) : marks,
        },
        props: { decorations: (state) => key.getState(state) },
        view: (view) => ({
          destroy: onLanguages(() => {
            known = new WeakMap();
            view.dispatch(view.state.tr.setMeta(key, true));
          }),
        }),
      }),
    ];
  },
});

function piecesOf(block: Node): Piece[] {
  const language = /^[\w+#-]+/.exec(String(block.attrs['language'] ?? ''))?.[0].toLowerCase() ?? '';
  const highlighter = currentHighlighter();
  if (highlighter?.registered(language)) {
    return colouredPieces(highlighter.highlight(language, block.textContent));
  }
  // Once it is here, every block is coloured anew.
  if (isKnownLanguage(language)) {
    loadLanguages([language]).catch((failure: unknown) => console.warn('[code]', failure));
  }
  return [];
}

function colouredPieces(tree: Tree): Piece[] {
  const pieces: Piece[] = [];
  let place = 0;
  const visit = (nodes: Tree['children'], colour?: string) => {
    for (const node of nodes) {
      if (node.type === 'element') visit(node.children, tokenClass(node) ?? colour);
      if (node.type !== 'text') continue;
      const from = place;
      place += node.value.length;
      if (colour !== undefined) pieces.push([from, place, colour]);
    }
  };
  visit(tree.children);
  return pieces;
}
