import {
  drawDocumentImage,
  drawImageLabel,
} from '@dovrane/engines/document/canvas/drawDocumentImage.ts';
import {
  paintDecorations,
  revisionToken,
} from '@dovrane/engines/document/canvas/paintDecorations.ts';
import { drawWatermark } from '@dovrane/engines/document/canvas/drawWatermark.ts';
import type { Box } from '@dovrane/engines/document/pages/frames.ts';
import type { PlacedPicture } from '@dovrane/engines/document/pages/pageRenderer.ts';
import type { ShapeRecord } from '@dovrane/engines/document/records.ts';
import type { OpenWord } from './openWord.ts';

/** What only keeps its room, with a word for it. */
export type Unshown = ShapeRecord['kind'] | 'picture';

export interface DrawingLook {
  /** Authors of proposed changes in the order of their colours. */
  authors: string[];
  wordOf: (kind: Unshown) => string;
}

/** How a colour of the design is written for a canvas. */
type ColourOf = (token: string) => string;

/** Something that is drawn over the text of a page. */
export interface PageDrawing {
  /** All that it covers, in pixels of the page. */
  bounds: Box;
  /** The text is there already; multiplied, it stands over the picture. */
  isBehind: boolean;
  /** Draws it at its place on the page, so many pixels of the canvas for one of the page. */
  draw: (canvas: CanvasRenderingContext2D, scale: number, colourOf: ColourOf) => void;
}

/** The pictures of a page, and what people propose to change there. */
export function drawingsOnPage(open: OpenWord, page: number, look: DrawingLook): PageDrawing[] {
  const pictures = open.renderer.picturesOnPage(page);
  return [
    ...pictures.flatMap((picture) => drawingOf(open, picture, look) ?? []),
    ...changesOnPage(open, page, look),
  ];
}

const scaled = ({ x, y, w, h }: Box, scale: number): Box => ({
  x: x * scale,
  y: y * scale,
  w: w * scale,
  h: h * scale,
});

function drawingOf(
  { pictures, missing }: OpenWord,
  { drawing, isBehind, ...place }: PlacedPicture,
  { wordOf }: DrawingLook,
): PageDrawing | undefined {
  const { rot, line, lw, geom } = drawing;
  const media = 'media' in drawing ? drawing.media : '';
  const bounds = turned(place, rot, lw);
  const bitmap = pictures.get(media);
  if (bitmap) {
    const crop = 'crop' in drawing && drawing.crop ? { crop: drawing.crop } : {};
    return {
      bounds,
      isBehind,
      draw: (canvas, scale) =>
        drawDocumentImage(canvas, bitmap, scaled(place, scale), {
          rot,
          line,
          lw: lw * scale,
          geom,
          ...crop,
        }),
    };
  }
  if ('kind' in drawing && drawing.kind === 'shape') {
    const draw: PageDrawing['draw'] = (canvas, scale) =>
      drawWatermark(canvas, drawing, scaled(place, scale));
    return { bounds, isBehind: true, draw };
  }
  if (media !== '' && !missing.has(media)) return undefined;
  const named =
    'kind' in drawing ? drawing.text || drawing.alt || wordOf(drawing.kind) : drawing.alt;
  const label = named || wordOf('picture');
  return {
    bounds,
    isBehind: false,
    draw(canvas, scale) {
      const box = scaled(place, scale);
      canvas.strokeStyle = '#969696';
      canvas.strokeRect(box.x + 0.5, box.y + 0.5, box.w - 1, box.h - 1);
      drawImageLabel(canvas, label, box);
    },
  };
}

/** The room of a box that is turned around its middle, with its line. */
function turned({ x, y, w, h }: Box, degrees: number, line: number): Box {
  const angle = (degrees * Math.PI) / 180;
  const [sin, cos] = [Math.abs(Math.sin(angle)), Math.abs(Math.cos(angle))];
  const size = { w: w * cos + h * sin + line + 2, h: w * sin + h * cos + line + 2 };
  return { x: x + (w - size.w) / 2, y: y + (h - size.h) / 2, ...size };
}

function changesOnPage(
  { renderer }: OpenWord,
  page: number,
  { authors }: DrawingLook,
): PageDrawing[] {
  return renderer.blocksOnPage(page).flatMap(({ block }) =>
    renderer.revisionContent(block).flatMap(({ lo, hi, kind, author, size, font }) => {
      const token = revisionToken(authors, author);
      const way = kind === 'del' ? 'strike' : 'underline';
      const boxes = renderer.markBoxes(block, lo, hi).filter((box) => box.page === page);
      return boxes.map(({ baseline, ...bounds }): PageDrawing => ({
        bounds,
        isBehind: false,
        draw(canvas, scale, colourOf) {
          const mark = { baseline: baseline * scale, font, size };
          const decoration = { box: scaled(bounds, scale), token, way, mark } as const;
          paintDecorations(canvas, [decoration], colourOf);
        },
      }));
    }),
  );
}
