import type { FrameElement } from '#lib/bridge/wire/pageFrame.ts';
import { LONGEST_ELEMENT_TEXT } from '#lib/bridge/wire/pageFrameKinds.ts';
import { locatorOf, MARK } from './marks.ts';

type Box = Pick<FrameElement, 'x' | 'y' | 'width' | 'height'>;

/** What scripts have made belongs to the nearest element that stands in the file. */
const inFile = (element: Element | null | undefined) => element?.closest(`[${MARK}]`) ?? undefined;

export const elementAt = (x: number, y: number) => inFile(document.elementFromPoint(x, y));

/** The largest elements that lie within a zone; where there are none, the one in its middle. */
export function elementsIn(zone: Box): Element[] {
  const found: Element[] = [];
  const look = (element: Element) => {
    const box = element.getBoundingClientRect();
    if (box.width > 0 && box.height > 0 && isWithin(box, zone) && element.hasAttribute(MARK)) {
      found.push(element);
    } else for (const child of element.children) look(child);
  };
  look(document.body);
  const middle = elementAt(zone.x + zone.width / 2, zone.y + zone.height / 2);
  return found.length > 0 || !middle ? found : [middle];
}

const isWithin = (box: DOMRect, { x, y, width, height }: Box) =>
  box.left >= x && box.top >= y && box.right <= x + width && box.bottom <= y + height;

export function reportOf(element: Element, source: string): FrameElement {
  const { x, y, width, height } = element.getBoundingClientRect();
  return {
    x,
    y,
    width,
    height,
    tag: element.localName,
    locator: locatorOf(element),
    source,
    text: (element.textContent ?? '').slice(0, LONGEST_ELEMENT_TEXT),
  };
}

/** With its markup as the file has it, without our marks and the folder of its frame. */
export function reportTyped(
  element: Element,
  { source, root }: Record<'source' | 'root', string>,
): FrameElement {
  const copy = element.cloneNode(true);
  if (!(copy instanceof Element)) return reportOf(element, source);
  for (const marked of copy.querySelectorAll(`[${MARK}]`)) marked.removeAttribute(MARK);
  return { ...reportOf(element, source), inner: copy.innerHTML.replaceAll(root, '/') };
}

/** Scrolls what lies under a point, or the page around it. */
export function scrollAt(x: number, y: number, dx: number, dy: number): void {
  let at = document.elementFromPoint(x, y);
  while (at && !canScroll(at, dx, dy)) at = at.parentElement;
  (at ?? window).scrollBy(dx, dy);
}

function canScroll(element: Element, dx: number, dy: number): boolean {
  const { overflowX, overflowY } = getComputedStyle(element);
  const { scrollLeft, scrollTop, scrollWidth, scrollHeight, clientWidth, clientHeight } = element;
  const hasRoom = (by: number, at: number, most: number, overflow: string) =>
    by !== 0 && /auto|scroll/.test(overflow) && (by < 0 ? at > 0 : at < most - 1);
  return (
    hasRoom(dx, scrollLeft, scrollWidth - clientWidth, overflowX) ||
    hasRoom(dy, scrollTop, scrollHeight - clientHeight, overflowY)
  );
}
