/** Takes away what is chosen in a field and what stands behind it, and answers the latter. */
export function cutAtCaret(field: HTMLElement): string {
  const range = rangeIn(field);
  if (!range) return '';
  range.deleteContents();
  range.setEnd(field, field.childNodes.length);
  const rest = range.toString();
  range.deleteContents();
  return rest;
}

export function isAtStart(field: HTMLElement): boolean {
  const range = rangeIn(field);
  if (!range?.collapsed) return false;
  range.setStart(field, 0);
  return range.toString() === '';
}

/** In a field that shows what was written. */
export function putCaret(field: HTMLElement | null, at: number): void {
  const text = field?.firstChild;
  if (text) getSelection()?.collapse(text, Math.min(at, text.textContent?.length ?? 0));
}

function rangeIn(field: HTMLElement): Range | undefined {
  const chosen = getSelection();
  const range = chosen?.rangeCount ? chosen.getRangeAt(0).cloneRange() : undefined;
  return range && field.contains(range.commonAncestorContainer) ? range : undefined;
}
