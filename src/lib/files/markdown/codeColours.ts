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
  addProseMirrorPlugins: () => [
    new Plugin<DecorationSet>({
      key,
      state: {
        init: (_config, { doc }) => colourAll(doc),
        apply(transaction, marks, { doc: before }) {
          const { doc, mapping } = transaction;
          if (transaction.getMeta(key)) return colourAll(doc);
          const from = before.content.findDiffStart(doc.content);
          const to = before.content.findDiffEnd(doc.content)?.b;
          if (from === null || to === undefined) return marks;
          // Most of a long text stays as it is.
          return codeBetween(doc, Math.min(from, to), Math.max(from, to)).reduce(
            (kept, { block, place }) =>
              kept.remove(kept.find(place, place + block.nodeSize)).add(doc, colour(block, place)),
            marks.map(mapping, doc),
          );
        },
      },
      props: { decorations: (state) => key.getState(state) },
      view: (view) => ({
        destroy: onLanguages(() => view.dispatch(view.state.tr.setMeta(key, true))),
      }),
    }),
  ],
});

const colourAll = (doc: Node) =>
  DecorationSet.create(
    doc,
    codeBetween(doc, 0, doc.content.size).flatMap(({ block, place }) => colour(block, place)),
  );

function codeBetween(doc: Node, from: number, to: number): { block: Node; place: number }[] {
  const found: { block: Node; place: number }[] = [];
  doc.nodesBetween(from, Math.min(to + 1, doc.content.size), (block, place) => {
    if (block.type.name === 'codeBlock') found.push({ block, place });
    return !block.isTextblock;
  });
  return found;
}

const colour = (block: Node, place: number) =>
  piecesOf(block).map(([from, to, name]) =>
    Decoration.inline(place + 1 + from, place + 1 + to, { class: name }),
  );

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
