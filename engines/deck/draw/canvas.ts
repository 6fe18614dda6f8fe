/** What both kinds of canvas draw with. */
export type DrawingContext = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** A canvas as well, since programs have no bitmaps. */
export type Picture = ImageBitmap | OffscreenCanvas;

/** By their names; null for one that nobody can draw, nothing for one that is still to come. */
export type SceneImages = ReadonlyMap<string, Picture | null>;

/** A canvas that nobody sees; nothing where there are none. */
export function hiddenCanvas(width: number, height: number) {
  if (typeof OffscreenCanvas === 'undefined' || width < 1 || height < 1) return undefined;
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  return context ? { canvas, context } : undefined;
}

/** Draws something turned by degrees about a point. */
export function turned(
  context: DrawingContext,
  degrees: number,
  [x, y]: readonly [x: number, y: number],
): void {
  if (degrees % 360 === 0) return;
  context.translate(x, y);
  context.rotate((degrees * Math.PI) / 180);
  context.translate(-x, -y);
}
