import { Plugin, PluginKey } from '@tiptap/pm/state';
import { Decoration, DecorationSet } from '@tiptap/pm/view';
import { colourOfName } from '#lib/collab/presence.ts';

/** A recorded change where it stands now. */
export interface RevisionMark {
  from: number;
  to: number;
  author: string;
  kind: 'insert' | 'delete';
  /** It is a whole block or section. */
  whole: boolean;
  /** What somebody suggests in its place. */
  text?: string;
}

const key = new PluginKey<readonly RevisionMark[]>('revisions');

/** Shows who has added or deleted what. What is typed at the edges of a change does not join it. */
export const revisionMarks = new Plugin<readonly RevisionMark[]>({
  key,
  state: {
    init: () => [],
    apply(tr, before) {
      const replaced: readonly RevisionMark[] | undefined = tr.getMeta(key);
      if (replaced) return replaced;
      if (!tr.docChanged) return before;
      return before.map((mark) => ({
        ...mark,
        from: tr.mapping.map(mark.from, 1),
        to: tr.mapping.map(mark.to, -1),
      }));
    },
  },
  props: {
    decorations: (state) =>
      DecorationSet.create(state.doc, (key.getState(state) ?? []).flatMap(drawn)),
  },
});

function drawn({ from, to, author, kind, whole, text }: RevisionMark): Decoration[] {
  const style = `--rv:${colourOfName(author || '?')}`;
  const own = `fe-rev-${kind}`;
  const suggested = () => {
    const words = document.createElement('ins');
    words.className = 'fe-rev-insert';
    words.style.cssText = style;
    words.textContent = text ?? '';
    return words;
  };
  return [
    ...(to <= from
      ? []
      : whole
        ? [Decoration.node(from, to, { class: `${own} fe-rev-whole`, style })]
        : [Decoration.inline(from, to, { class: own, style })]),
    ...(text ? [Decoration.widget(Math.max(from, to), suggested, { side: 1, key: text })] : []),
  ];
}

export const withRevisions = (marks: readonly RevisionMark[]) => [key, marks] as const;
