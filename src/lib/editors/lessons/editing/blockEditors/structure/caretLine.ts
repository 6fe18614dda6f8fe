/** Whether the caret has no line below it in this field: what goes down leaves the field. */
export const isOnLastLine = (field: HTMLElement): boolean =>
  isAtEdge(field, (caret, box) => box.bottom - caret.bottom);

export const isOnFirstLine = (field: HTMLElement): boolean =>
  isAtEdge(field, (caret, box) => caret.top - box.top);

function isAtEdge(field: HTMLElement, gap: (caret: DOMRect, box: DOMRect) => number): boolean {
  const chosen = getSelection();
  if (!chosen?.isCollapsed || chosen.rangeCount === 0) return false;
  const [caret] = chosen.getRangeAt(0).getClientRects();
  // An empty field has no place for it.
  return !caret || gap(caret, field.getBoundingClientRect()) < caret.height;
}
