import { posToDOMRect, type Editor } from '@tiptap/core';

/** Where a bar stands, in pixels. */
export interface Place {
  x: number;
  y: number;
}

export type TextMark = 'bold' | 'italic' | 'strike' | 'code' | 'link';
export type BlockType = 1 | 2 | 3 | 4 | 5 | 6 | 'ul' | 'ol' | 'task' | 'p';

/** What can be done where the caret or the selection is, and where it is offered. */
export interface SelectionFacts {
  /** Around the caret; in the window. */
  table: (Place & { canMerge: boolean; canSplit: boolean }) | null;
  /** Of selected words; within the part of the text that is seen. */
  bubble: Place | null;
  active: Readonly<Record<TextMark, boolean>>;
  block: BlockType;
}

type Box = Pick<DOMRect, 'left' | 'top' | 'right'>;

export function selectionFacts(editor: Editor, host: HTMLElement): SelectionFacts {
  const seen = host.getBoundingClientRect();
  const { view, state } = editor;
  const { from, to, empty, $from } = state.selection;
  const depth = Array.from({ length: $from.depth }, (_, index) => index + 1).find(
    (level) => $from.node(level).type.name === 'table',
  );
  const table = depth === undefined ? null : view.nodeDOM($from.before(depth));
  const isActive = (name: TextMark) => editor.isActive(name);
  return {
    table:
      (table instanceof Element && {
        ...tablePlace(table.getBoundingClientRect(), innerWidth, seen.top),
        canMerge: editor.can().mergeCells(),
        canSplit: editor.can().splitCell(),
      }) ||
      null,
    bubble: empty
      ? null
      : bubblePlace(posToDOMRect(view, from, from), posToDOMRect(view, to, to), seen),
    active: {
      bold: isActive('bold'),
      italic: isActive('italic'),
      strike: isActive('strike'),
      code: isActive('code'),
      link: isActive('link'),
    },
    block: blockType(editor),
  };
}

/** Above a table, while it is seen; `top` is where what is seen begins. */
export function tablePlace(
  { left, top: tableTop }: Pick<Box, 'left' | 'top'>,
  width: number,
  top = 0,
): Place {
  return { x: Math.max(8, Math.min(left, width - 320)), y: Math.max(top + 8, tableTop - 38) };
}

/** Above the words from one end to the other, in the middle between them. */
export function bubblePlace(start: Box, end: Box, host: Pick<Box, 'left' | 'top'>): Place {
  return {
    x: (start.left + end.right) / 2 - host.left,
    y: Math.max(8, Math.min(start.top, end.top) - host.top - 44),
  };
}

function blockType(editor: Editor): BlockType {
  for (const level of [1, 2, 3, 4, 5, 6] as const) {
    if (editor.isActive('heading', { level })) return level;
  }
  if (editor.isActive('taskList')) return 'task';
  if (editor.isActive('orderedList')) return 'ol';
  return editor.isActive('bulletList') ? 'ul' : 'p';
}
