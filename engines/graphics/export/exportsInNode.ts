import { shapingInNode } from '../../text/engineInNode.ts';
import { ServedFont } from '../../text/servedFont.ts';
import type { Shaping } from '../../text/shapingLibrary.ts';
import type { Drawing } from '../draw/drawShape.ts';
import { boardFaceFor, DISPLAY_FAMILY, fontStack } from '../fonts/boardFonts.ts';
import { faceInNode, fontFileInNode } from '../fonts/fontsInNode.ts';
import type { DvgShape } from '../scene/shapes.ts';
import { layoutBoardText } from '../text/layoutBoardText.ts';
import type { FaceFor, LetterLook } from './setLetters.ts';

/** How a program draws these shapes; pages have a drawing that waits for its fonts. */
export function drawingInNode(shapes: readonly DvgShape[]): Drawing {
  const byId = new Map(shapes.map((shape) => [shape.id, shape]));
  return {
    layout: (text) => layoutBoardText(text, DISPLAY_FAMILY, faceInNode),
    pathOf(id) {
      const shape = byId.get(id);
      return shape?.kind === 'path' ? shape : undefined;
    },
    displayFont: fontStack(DISPLAY_FAMILY),
  };
}

let shaping: Shaping | undefined;
const fonts = new Map<string, ServedFont>();

/** Stands in for families that we don't have. */
const OTHERWISE = 'Inter';

/** The letters of our fonts, for whoever draws them by hand. */
export const lettersInNode: FaceFor = (wanted) => {
  const look = boardFaceFor(wanted) ? wanted : { ...wanted, family: OTHERWISE };
  const face = boardFaceFor(look);
  if (!face) throw new Error(`There is no font ${OTHERWISE}.`);
  const font = fonts.get(face.file) ?? openFont(face.file, look);
  return { font, slant: look.italic && !face.italic };
};

function openFont(file: string, look: LetterLook): ServedFont {
  const bytes = fontFileInNode(look);
  if (!bytes) throw new Error(`The font ${file} is missing.`);
  const font = new ServedFont((shaping ??= shapingInNode()), bytes, look.family);
  fonts.set(file, font);
  return font;
}
