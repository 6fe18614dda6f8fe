/** Where a caret stands on the screen. */
export interface CaretRect {
  left: number;
  top: number;
  height: number;
}

/** How many letters stand before the caret in an element; a new line counts as one. */
export function caretOffsetIn(element: HTMLElement): number {
  const selection = element.ownerDocument.getSelection();
  const { focusNode, focusOffset } = selection ?? { focusNode: null, focusOffset: 0 };
  if (!focusNode || !element.contains(focusNode)) return 0;
  const before = element.ownerDocument.createRange();
  before.setStart(element, 0);
  before.setEnd(focusNode, focusOffset);
  const part = before.cloneContents();
  return [...(part.textContent ?? '')].length + part.querySelectorAll('br').length;
}

/** Where a caret behind so many letters of an element stands. */
export function caretRectAt(element: HTMLElement, offset: number): CaretRect {
  const height = Number.parseFloat(getComputedStyle(element).lineHeight) || 20;
  const { left, top } = element.getBoundingClientRect();
  const corner = { left, top, height };
  const walker = element.ownerDocument.createTreeWalker(
    element,
    NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT,
  );
  let ahead = offset;
  let last: Text | undefined;
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    if (node instanceof HTMLBRElement) ahead -= 1;
    if (!(node instanceof Text)) continue;
    const letters = [...node.data];
    last = node;
    if (ahead <= letters.length)
      return rectIn(node, letters.slice(0, Math.max(0, ahead)).join('').length) ?? corner;
    ahead -= letters.length;
  }
  return (last && rectIn(last, last.length)) ?? corner;
}

/** At the end of a text the right edge of its last letter. */
function rectIn(text: Text, place: number): CaretRect | undefined {
  const range = text.ownerDocument.createRange();
  const isEnd = place >= text.length;
  if (text.length === 0) return undefined;
  range.setStart(text, isEnd ? text.length - 1 : place);
  range.setEnd(text, isEnd ? text.length : place + 1);
  const { left, right, top, height } = range.getBoundingClientRect();
  if (height === 0 && left === 0 && top === 0) return undefined;
  return { left: isEnd ? right : left, top, height };
}
