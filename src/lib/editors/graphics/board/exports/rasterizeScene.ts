import { cloneSceneSvg, embedExportFonts, type ExportFrame } from './cloneSceneSvg.ts';

interface RasterOptions {
  frame: ExportFrame;
  skipSelector: string;
  pixelRatio?: number;
  backgroundColor?: string | undefined;
  mimeType?: string;
  quality?: number | undefined;
}

/** The browser draws no picture of that size; `largest` is the scale at which it does. */
export class TooLargePicture extends Error {
  readonly largest: number;

  constructor(largest: number) {
    super(`This picture is too large. At ${largest}× it works.`);
    this.name = 'TooLargePicture';
    this.largest = largest;
  }
}

export async function rasterizeScene(live: SVGSVGElement, options: RasterOptions): Promise<string> {
  const { mimeType = 'image/png', quality } = options;
  const canvas = await paintScene(live, options);
  return canvas.toDataURL(mimeType, quality);
}

/** The drawing as pixels. */
export async function paintScene(
  live: SVGSVGElement,
  { frame, skipSelector, pixelRatio = 2, backgroundColor }: RasterOptions,
): Promise<HTMLCanvasElement> {
  const { clone, width, height } = cloneSceneSvg(live, frame, skipSelector);
  const canvas = surfaceFor(width, height, pixelRatio);
  await embedExportFonts(clone);
  const text = new XMLSerializer().serializeToString(clone);
  const url = URL.createObjectURL(new Blob([text], { type: 'image/svg+xml;charset=utf-8' }));
  try {
    const image = new Image();
    image.src = url;
    await image.decode();
    const context = contextOf(canvas);
    if (backgroundColor) {
      context.fillStyle = backgroundColor;
      context.fillRect(0, 0, canvas.width, canvas.height);
    }
    context.drawImage(image, 0, 0, canvas.width, canvas.height);
    return canvas;
  } finally {
    URL.revokeObjectURL(url);
  }
}

function contextOf(canvas: HTMLCanvasElement): CanvasRenderingContext2D {
  const context = canvas.getContext('2d');
  if (!context) throw new Error('Canvas 2D context unavailable');
  return context;
}

/** Scales at which a picture can leave, the largest first. */
const SCALES = [4, 3, 2, 1.5, 1, 0.5, 0.25, 0.1];

/** Throws when no browser canvas is that large. */
export function surfaceFor(width: number, height: number, scale: number): HTMLCanvasElement {
  const canvas = surface(width, height, scale);
  if (takesPixels(canvas)) return canvas;
  const largest = SCALES.find((one) => one < scale && takesPixels(surface(width, height, one)));
  throw new TooLargePicture(largest ?? 0.05);
}

function surface(width: number, height: number, scale: number): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(width * scale));
  canvas.height = Math.max(1, Math.round(height * scale));
  return canvas;
}

/** Above its limits a browser says nothing, and what is drawn stays empty. */
function takesPixels(canvas: HTMLCanvasElement): boolean {
  const context = contextOf(canvas);
  const [x, y] = [canvas.width - 1, canvas.height - 1];
  try {
    context.fillRect(x, y, 1, 1);
    const isDrawn = context.getImageData(x, y, 1, 1).data[3] === 255;
    context.clearRect(x, y, 1, 1);
    return isDrawn;
  } catch {
    // Some browsers refuse to answer instead.
    return false;
  }
}
