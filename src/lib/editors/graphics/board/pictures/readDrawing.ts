import { drawnText } from '@dovrane/engines/graphics/draw/drawn.ts';
import type { Drawing } from '@dovrane/engines/graphics/draw/drawShape.ts';
import { drawBoard } from '@dovrane/engines/graphics/export/drawBoard.ts';
import { drawingFrame, importDrawing } from '@dovrane/engines/graphics/import/importDrawing.ts';
import type { SvgNode } from '@dovrane/engines/graphics/import/svgNode.ts';
import type { Box, DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { boxAround, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';

/** Of the ink, at most, may look different. With a twentieth, other letters and other dashes would still pass. */
const TOLERANCE = 1 / 30;
const WIDTH = 300;

/** An SVG file that was opened: its elements, and the picture that they make. */
export interface OpenDrawing {
  root: SvgNode;
  picture: HTMLImageElement;
  width: number;
  height: number;
}

const SVG = 'http://www.w3.org/2000/svg';

/** Nothing when the browser can't read it. Scripts never run in it, and no address of it is asked. */
export async function openDrawing(file: Blob): Promise<OpenDrawing | undefined> {
  const root = parse(await file.text());
  if (root.localName !== 'svg') return undefined;
  // What is no drawing stays outside, and whatever would have to be fetched.
  for (const one of root.querySelectorAll('script, foreignObject, image')) {
    if (one.localName !== 'image' || !isWithin(one)) one.remove();
  }
  const node = nodeOf(root);
  const { w, h, view } = drawingFrame(node);
  // Some browsers draw nothing that doesn't say how large it is.
  root.setAttribute('width', String(w));
  root.setAttribute('height', String(h));
  root.setAttribute('viewBox', [view.x, view.y, view.w, view.h].join(' '));
  const text = new XMLSerializer().serializeToString(root);
  try {
    const picture = await imageOf(new Blob([text], { type: 'image/svg+xml' }));
    return { root: node, picture, width: w, height: h };
  } catch {
    // It is XML, but no picture.
    return undefined;
  }
}

/** Whether a picture stands in the file itself. Others would be a sign that something is missing. */
const isWithin = (image: Element) =>
  /^\s*data:image\//i.test(image.getAttribute('href') ?? image.getAttribute('xlink:href') ?? '');

function parse(text: string): Element {
  const read = (xml: string) =>
    new DOMParser().parseFromString(xml, 'image/svg+xml').documentElement;
  const root = read(text);
  if (root.localName !== 'svg' || root.namespaceURI === SVG) return root;
  // Old files don't say what they are.
  root.setAttribute('xmlns', SVG);
  return read(new XMLSerializer().serializeToString(root));
}

/** Its shapes as they stand in `place`; none when they would look different from it. */
export async function shapesOfDrawing(
  { root, picture }: OpenDrawing,
  place: Box,
  drawing: Drawing,
  newId: () => string,
): Promise<DvgShape[]> {
  const shapes = importDrawing(root, place, newId);
  if (shapes.length === 0) return [];
  const difference = await differenceFrom(picture, shapes, place, drawing);
  return difference <= TOLERANCE ? shapes : [];
}

/** The longest side that every browser draws. */
const LONGEST = 4096;

/** As pixels, twice as large as it stands. */
export function drawingAsPng({ picture }: OpenDrawing, { w, h }: Box): string {
  const scale = Math.min(2, LONGEST / Math.max(w, h));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(w * scale));
  canvas.height = Math.max(1, Math.round(h * scale));
  canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/png');
}

function nodeOf(element: Element): SvgNode {
  const attributes: Record<string, string> = {};
  for (const { name, value } of element.attributes) attributes[name] = value;
  const children = [...element.childNodes].flatMap((child): SvgNode[] => {
    if (child instanceof Element) return [nodeOf(child)];
    if (!(child instanceof Text)) return [];
    return [{ name: '#text', attributes: {}, children: [], text: child.data }];
  });
  return { name: element.localName, attributes, children };
}

/** Which part of the ink is another one, when the file and its shapes are drawn over each other. */
async function differenceFrom(
  picture: CanvasImageSource,
  shapes: readonly DvgShape[],
  place: Box,
  drawing: Drawing,
): Promise<number> {
  // What the file cuts off at its edges would be seen on a board.
  const around = boxAround([place, ...shapes.map(shapeBounds)]) ?? place;
  const frame = around.w * around.h > 16 * place.w * place.h ? place : around;
  const scale = WIDTH / place.w;
  const size = [Math.ceil(frame.w * scale), Math.ceil(frame.h * scale)] as const;
  const text = drawnText(drawBoard(shapes, frame, drawing));
  const [left, top] = [(place.x - frame.x) * scale, (place.y - frame.y) * scale];
  const file = pixelsOf(size, (context) =>
    context.drawImage(picture, left, top, place.w * scale, place.h * scale),
  );
  const drawn = await imageOf(new Blob([text], { type: 'image/svg+xml' }));
  const ours = pixelsOf(size, (context) =>
    context.drawImage(drawn, 0, 0, frame.w * scale, frame.h * scale),
  );
  let [ink, other] = [0, 0];
  for (let at = 0; at < file.length; at += 4) {
    let [dark, apart] = [0, 0];
    for (let channel = at; channel < at + 3; channel += 1) {
      const [one = 255, two = 255] = [file[channel], ours[channel]];
      dark = Math.max(dark, 255 - one, 255 - two);
      apart = Math.max(apart, Math.abs(one - two));
    }
    ink += dark;
    other += apart;
  }
  return ink === 0 ? 1 : other / ink;
}

function pixelsOf(
  [width, height]: readonly [number, number],
  draw: (context: CanvasRenderingContext2D) => void,
): Uint8ClampedArray {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) return new Uint8ClampedArray();
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, width, height);
  draw(context);
  return context.getImageData(0, 0, width, height).data;
}

async function imageOf(file: Blob): Promise<HTMLImageElement> {
  const address = URL.createObjectURL(file);
  try {
    const image = new Image();
    image.src = address;
    await image.decode();
    return image;
  } finally {
    URL.revokeObjectURL(address);
  }
}
