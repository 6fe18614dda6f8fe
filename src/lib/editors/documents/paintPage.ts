import {
  drawDocumentImage,
  drawImageLabel,
} from '@dovrane/engines/document/canvas/drawDocumentImage.ts';
import {
  paintDecorations,
  revisionToken,
  type Decoration,
} from '@dovrane/engines/document/canvas/paintDecorations.ts';
import { drawWatermark } from '@dovrane/engines/document/canvas/drawWatermark.ts';
import type { ShapeRecord } from '@dovrane/engines/document/records.ts';
import type { OpenWord } from './openWord.ts';

/** What only keeps its room, with a word for it. */
export type Unshown = ShapeRecord['kind'] | 'picture';

const MOST_SCALE = 3;

/** Draws a page as large as the canvas is shown: its text, its pictures, and what people propose to change. */
export function paintPage(
  element: HTMLCanvasElement,
  { renderer, pictures, missing }: OpenWord,
  index: number,
  { authors, wordOf }: { authors: string[]; wordOf: (kind: Unshown) => string },
): void {
  const canvas = element.getContext('2d');
  const page = { w: renderer.pageWidthAt(index), h: renderer.pageHeightAt(index) };
  const shown = (element.clientWidth * devicePixelRatio) / page.w;
  if (!canvas || shown === 0) return;
  const scale = Math.min(MOST_SCALE, shown);
  renderer.renderScale = scale;
  const [width, height] = [Math.round(page.w * scale), Math.round(page.h * scale)];
  if (element.width !== width) element.width = width;
  if (element.height !== height) element.height = height;
  const pixels = new Uint8ClampedArray(renderer.renderPage(index));
  canvas.putImageData(new ImageData(pixels, width, height), 0, 0);

  const scaled = ({ x, y, w, h }: { x: number; y: number; w: number; h: number }) => ({
    x: x * scale,
    y: y * scale,
    w: w * scale,
    h: h * scale,
  });
  for (const { drawing, isBehind, ...place } of renderer.picturesOnPage(index)) {
    const box = scaled(place);
    const media = 'media' in drawing ? drawing.media : '';
    const bitmap = pictures.get(media);
    if (bitmap) {
      // The text is there already; multiplied, it stands over the picture.
      canvas.globalCompositeOperation = isBehind ? 'multiply' : 'source-over';
      const { rot, line, lw, geom } = drawing;
      const crop = 'crop' in drawing && drawing.crop ? { crop: drawing.crop } : {};
      drawDocumentImage(canvas, bitmap, box, { rot, line, lw: lw * scale, geom, ...crop });
      canvas.globalCompositeOperation = 'source-over';
    } else if ('kind' in drawing && drawing.kind === 'shape') {
      drawWatermark(canvas, drawing, box);
    } else if (media === '' || missing.has(media)) {
      canvas.strokeStyle = '#969696';
      canvas.strokeRect(box.x + 0.5, box.y + 0.5, box.w - 1, box.h - 1);
      const label =
        'kind' in drawing ? drawing.text || drawing.alt || wordOf(drawing.kind) : drawing.alt;
      drawImageLabel(canvas, label || wordOf('picture'), box);
    }
  }

  const changes = renderer.blocksOnPage(index).flatMap(({ block }) =>
    renderer.revisionContent(block).flatMap(({ lo, hi, kind, author, size, font }): Decoration[] =>
      renderer
        .markBoxes(block, lo, hi)
        .filter((box) => box.page === index)
        .map(({ baseline, ...box }) => ({
          box: scaled(box),
          token: revisionToken(authors, author),
          way: kind === 'del' ? 'strike' : 'underline',
          mark: { baseline: baseline * scale, font, size },
        })),
    ),
  );
  const style = getComputedStyle(element);
  paintDecorations(canvas, changes, (token) => style.getPropertyValue(token));
}
