import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { NodeSelection, TextSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { AnchorResolver, Box } from '#lib/collab/anchorResolver.ts';
import { createSubscriber } from 'svelte/reactivity';
import { onViewUpdate } from '../gutter/viewUpdates.ts';
import { placeOfBlock } from '../live/alignDoc.ts';
import { anchorOfRange, passageOf, rangeOfAnchor } from './commentAnchors.ts';

interface Words {
  /** Of a section, by its number and title. */
  section: (number: number, title: string) => string;
  whole: string;
}

/** Whoever shows what is chosen in an editor shows it anew when that changes. */
const followed = new WeakMap<EditorView, () => void>();
function follow(view: EditorView): void {
  const known = followed.get(view) ?? createSubscriber((update) => onViewUpdate(view, update));
  followed.set(view, known);
  known();
}

const NOWHERE: Box = { x: 0, y: 0, width: 0, height: 0 };

/** The places of an open lesson that comments are about. */
export function flowCommentAnchors(
  viewNow: () => EditorView | undefined,
  crdtNow: () => FlowCrdt | undefined,
  words: Words,
): AnchorResolver & Required<Pick<AnchorResolver, 'whereOf' | 'describe' | 'fromSelection'>> {
  const blockOf = (anchor: CommentAnchor) => {
    const view = viewNow();
    return view && anchor.type === 'node' ? placeOfBlock(view.state.doc, anchor.nodeId) : undefined;
  };
  const whereOf = (anchor: CommentAnchor): string | undefined => {
    const place = blockOf(anchor);
    const doc = viewNow()?.state.doc;
    if (place === undefined || !doc) return undefined;
    const section = doc.resolve(place);
    return words.section(section.index(0) + 1, String(section.node(1).attrs['title']));
  };
  return {
    fromSelection() {
      const view = viewNow();
      if (view) follow(view);
      if (!view || view.state.selection.empty) return null;
      const passage = passageOf(view.state.doc, view.state.selection);
      return passage && anchorOfRange(view.state.doc, passage, crdtNow());
    },
    startsComment: () => viewNow()?.state.selection.empty === false,
    resolve(anchor) {
      const view = viewNow();
      const block = blockOf(anchor);
      if (!view || block === undefined) return { orphan: true };
      const range = rangeOfAnchor(view.state.doc, anchor, crdtNow());
      if (!range) return { rect: NOWHERE, visible: false };
      const [start, end] = [view.coordsAtPos(range.from), view.coordsAtPos(range.to, -1)];
      const width = Math.max(0, end.right - start.left);
      const rect = { x: start.left, y: start.top, width, height: end.bottom - start.top };
      return { rect, visible: true };
    },
    reveal(anchor) {
      const view = viewNow();
      const block = blockOf(anchor);
      if (!view || block === undefined) return;
      const { doc, tr } = view.state;
      const range = rangeOfAnchor(doc, anchor, crdtNow());
      const selection = range
        ? TextSelection.create(doc, range.from, range.to)
        : doc.nodeAt(block)?.isTextblock
          ? TextSelection.create(doc, block + 1)
          : NodeSelection.create(doc, block);
      view.dispatch(tr.setSelection(selection).scrollIntoView());
      view.focus();
    },
    whereOf,
    describe: (anchor) => (anchor && whereOf(anchor)) ?? words.whole,
  };
}
