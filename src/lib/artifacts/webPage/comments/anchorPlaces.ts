import type { FrameElement } from '#lib/bridge/wire/pageFrame.ts';
import type { AnchorPlace, Box } from '#lib/collab/anchorResolver.ts';
import type { Point } from '#lib/collab/regionPick.ts';
import type { PageAnchor } from './pageAnchors.ts';

/** What a frame shows pages of. */
export type PageContext = { kind: 'artifact'; entry: string } | { kind: 'site' };

/** The page that a frame shows, as anchors name it. */
export function pagePathOf(framePath: string, context: PageContext): string | null {
  if (!framePath.startsWith('/')) return null;
  if (context.kind === 'site') return framePath === '/' ? '/index.html' : framePath;
  return framePath === '/' ? context.entry : framePath.slice(1) || null;
}

/** The path of an address on this origin; null for any other. */
export function framePathOf(address: string, origin: string): string | null {
  if (!URL.canParse(address, origin)) return null;
  const url = new URL(address, origin);
  return url.origin === origin ? url.pathname : null;
}

const NOWHERE = { rect: { x: 0, y: 0, width: 0, height: 0 }, visible: false };

type Size = Pick<Box, 'width' | 'height'>;

/** Where an anchor is on the page that is shown. */
export function anchorStateOf(
  anchor: PageAnchor,
  report: { path: string; element: FrameElement | undefined },
  viewport: Size,
  context: PageContext,
): AnchorPlace {
  if (pagePathOf(report.path, context) !== anchor.path) return NOWHERE;
  const { element } = report;
  if (!element || element.tag !== anchor.elements[0]?.tag) return { orphan: true };
  const { x, y, width, height } = element;
  return { rect: { x, y, width, height }, visible: meets({ x, y, width, height }, viewport) };
}

/** The box of an anchor in the layer over the frame; null when nothing of it is there. */
export function projectAnchorBox(
  place: AnchorPlace,
  frame: Point,
  layer: Point,
  size: Size,
): Box | null {
  if ('orphan' in place || !place.visible) return null;
  const { x, y, ...rest } = place.rect;
  const box = { x: x + frame.x - layer.x, y: y + frame.y - layer.y, ...rest };
  return meets(box, size) ? box : null;
}

const meets = ({ x, y, width, height }: Box, around: Size) =>
  x < around.width && y < around.height && x + width > 0 && y + height > 0;

/** Tells anchors apart that stand for different places. */
export const anchorKeyOf = ({ path, elements, source }: PageAnchor): string =>
  JSON.stringify([path, elements[0]?.locator ?? '', source?.range.start ?? '']);
