import { loadLayoutEngine } from '../../text/loadLayoutEngine.ts';
import type { Drawing } from '../draw/drawShape.ts';
import type { DvgShape } from '../scene/shapes.ts';
import { DrawingEngine, type DrawingHost } from './drawingEngine.ts';
import { LaidLetters } from './laidLetters.ts';
import { LetterFaces } from './letterFaces.ts';

export interface OpenCanvas {
  engine: DrawingEngine;
  /** Fonts that these shapes need and that were not there; the engine shows their letters once they have come. */
  bringFonts(shapes: readonly DvgShape[]): Promise<void>;
  close(): void;
}

interface Options extends Pick<DrawingHost, 'make' | 'onwrite'> {
  drawing: Drawing;
  /** What stands there first, whose letters are waited for. */
  shapes: readonly DvgShape[];
}

/** Whether drawings can be written in here: it waits for the program that sets text. */
export default async function startCanvas(): Promise<void> {
  await loadLayoutEngine();
}

/** Rejects when the program that sets text, or a font, cannot be fetched. */
export async function openCanvas(
  canvas: HTMLCanvasElement,
  { drawing, shapes, make, onwrite }: Options,
): Promise<OpenCanvas> {
  const context = canvas.getContext('2d');
  if (!context) throw new Error('There is no canvas to draw on.');
  const { LayoutEngine } = await loadLayoutEngine();
  const layout = new LayoutEngine();
  const faces = new LetterFaces(layout);
  try {
    await faces.bring(shapes);
  } catch (error) {
    layout.free();
    throw error;
  }
  const letters = new LaidLetters(layout, { linesOf: drawing.layout, hexOf: hexColours() });
  const picture = pictureStore(() => engine.refresh());
  const engine = new DrawingEngine(context, { letters, drawing, picture, make, onwrite });
  return {
    engine,
    async bringFonts(shapes) {
      if (await faces.bring(shapes)) engine.refresh();
    },
    close: () => layout.free(),
  };
}

/** Pictures stand in drawings as "data:" addresses, which take a moment to be read. */
function pictureStore(oncome: () => void): DrawingHost['picture'] {
  const pictures = new Map<string, HTMLImageElement | undefined>();
  return (href) => {
    if (!pictures.has(href)) {
      pictures.set(href, undefined);
      const image = new Image();
      image.addEventListener('load', () => {
        pictures.set(href, image);
        oncome();
      });
      image.addEventListener('error', () =>
        console.warn('[graphics] A picture could not be read.'),
      );
      image.src = href;
    }
    return pictures.get(href);
  };
}

/** Colours are written in many ways; a canvas answers them in one. */
function hexColours(): (colour: string) => string {
  const context = new OffscreenCanvas(1, 1).getContext('2d');
  return (colour) => {
    if (!context) return colour;
    context.fillStyle = '#000000';
    context.fillStyle = colour;
    const written = context.fillStyle;
    const parts = /^rgba?\((\d+), (\d+), (\d+)/.exec(written)?.slice(1) ?? [];
    if (parts.length === 0) return written;
    return `#${parts.map((part) => Number(part).toString(16).padStart(2, '0')).join('')}`;
  };
}
