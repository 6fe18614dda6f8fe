import { supportsAnchors } from './anchorClasses.ts';

/** The side of its anchor on which a panel opens. */
export type Side = 'below' | 'above' | 'right';
/** The edges of anchor and panel that line up. */
export type Alignment = 'left' | 'right';

interface Size {
  width: number;
  height: number;
}

/** What a panel stands at, in the coordinates of the viewport. */
export interface AnchorBox {
  top: number;
  right: number;
  bottom: number;
  left: number;
  width: number;
}

/** Between anchor and panel. */
const GAP = 6;
/** Between panel and the edge of the viewport, at the least. */
const EDGE = 8;

/** Puts a fixed panel at its anchor, where the browser does not do it itself (`anchorClasses`). */
export function placePanel(
  panel: HTMLElement,
  anchor: Element | AnchorBox | null | undefined,
  side: Side,
  align: Alignment,
  minWidth?: number,
): void {
  const byPlatform = anchor instanceof Element && supportsAnchors();
  const box = anchor instanceof Element ? anchor.getBoundingClientRect() : anchor;
  if (!box || byPlatform) return;
  Object.assign(panel.style, { inset: 'auto', margin: '0', positionArea: 'none' });
  if (minWidth !== undefined) panel.style.minWidth = `${minWidth}px`;

  const { clientWidth, clientHeight } = document.documentElement;
  const size = { width: panel.offsetWidth, height: panel.offsetHeight };
  const place = placeOf(box, size, { width: clientWidth, height: clientHeight }, side, align);
  for (const [edge, distance] of Object.entries(place)) {
    panel.style.setProperty(edge, `${distance}px`);
  }
}

/** The anchor of a panel that opens at a point, such as the pointer's. */
export function pointAnchor(x: number, y: number): AnchorBox {
  return { top: y, right: x, bottom: y, left: x, width: 0 };
}

/** The distances of a panel from the edges of the viewport; a size of 0 is not known yet. */
export function placeOf(
  anchor: AnchorBox,
  panel: Size,
  viewport: Size,
  side: Side,
  align: Alignment,
): Partial<Record<'top' | 'right' | 'bottom' | 'left', number>> {
  return side === 'right'
    ? { ...besideAcross(anchor, panel, viewport), ...besideDown(anchor, panel, viewport) }
    : {
        ...stackedDown(anchor, panel, viewport, side),
        ...stackedAcross(anchor, panel, viewport, align),
      };
}

/** To the right if there is room, else to the left; where neither has any, as far as the edge allows. */
function besideAcross(anchor: AnchorBox, { width }: Size, viewport: Size) {
  const left = anchor.right + GAP;
  if (!width || left + width <= viewport.width - EDGE) return { left };
  return { right: held(viewport.width - anchor.left + GAP, width, viewport.width) };
}

function besideDown(anchor: AnchorBox, { height }: Size, viewport: Size) {
  return anchor.top < viewport.height / 2
    ? { top: held(anchor.top, height, viewport.height) }
    : { bottom: held(viewport.height - anchor.bottom, height, viewport.height) };
}

function stackedDown(anchor: AnchorBox, { height }: Size, viewport: Size, side: Side) {
  const below = anchor.bottom + GAP;
  const above = viewport.height - anchor.top + GAP;
  const fits = (distance: number) => !height || distance + height <= viewport.height - EDGE;
  if ((side === 'above' || !fits(below)) && fits(above)) return { bottom: above };
  return { top: fits(below) ? below : held(viewport.height, height, viewport.height) };
}

function stackedAcross(anchor: AnchorBox, { width }: Size, viewport: Size, align: Alignment) {
  const left = align === 'right' ? anchor.right - width : anchor.left;
  if (width && (left < EDGE || left + width > viewport.width - EDGE)) {
    return { left: held(left, width, viewport.width) };
  }
  return align === 'right' ? { right: viewport.width - anchor.right } : { left };
}

/** The distance from one edge, short of the other by the panel's length. */
function held(distance: number, length: number, room: number): number {
  return Math.max(EDGE, length ? Math.min(distance, room - EDGE - length) : distance);
}
