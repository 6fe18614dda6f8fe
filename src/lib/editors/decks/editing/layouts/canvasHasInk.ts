/** Every seventh pixel says enough. */
const STRIDE = 7 * 4;
/** How far the parts of a colour are from those of the first pixel, taken together. */
const FAR = 160;
const LEAST_SHARE = 0.0002;

/** Whether anything stands on the ground of a canvas. */
function hasInk(pixels: Uint8ClampedArray): boolean {
  const [red = 0, green = 0, blue = 0] = pixels;
  let [seen, differing] = [0, 0];
  for (let at = 0; at < pixels.length; at += STRIDE) {
    const [r = 0, g = 0, b = 0] = [pixels[at], pixels[at + 1], pixels[at + 2]];
    seen += 1;
    if (Math.abs(r - red) + Math.abs(g - green) + Math.abs(b - blue) > FAR) differing += 1;
  }
  return differing > seen * LEAST_SHARE;
}

/** Also where nobody may look. */
export function canvasHasInk(context: CanvasRenderingContext2D): boolean {
  const { width, height } = context.canvas;
  try {
    return hasInk(context.getImageData(0, 0, width, height).data);
  } catch {
    return true;
  }
}
