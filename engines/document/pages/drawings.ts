import type { SectionRecord } from '../records.ts';
import { type Box, type Floating, floatingBox } from './frames.ts';
import type { LaidBlock, LaidParagraph, Story } from './laid.ts';
import { cellOrigin, textOrigin } from './paintBlocks.ts';

/** A paragraph with its left edge and its top on the page. */
interface Standing {
  laid: LaidParagraph;
  x: number;
  y: number;
}

/** All paragraphs of a block: itself, or those in the cells of a table. */
export function paragraphsOf(laid: LaidBlock, x: number, y: number): Standing[] {
  if (laid.kind === 'paragraph') return [{ laid, x, y }];
  if (laid.kind === 'unreadable') return [];
  return laid.cells.flatMap((cell) => {
    const origin = cellOrigin(cell);
    return paragraphsIn(cell, x + laid.x + origin.x, y + origin.y);
  });
}

export function paragraphsIn({ blocks }: Story, x: number, y: number): Standing[] {
  return blocks.flatMap(({ block, top }) => paragraphsOf(block, x, y + top));
}

export interface StandingDrawing {
  drawing: Floating;
  box: Box;
  text: Story | undefined;
}

/** What floats, measured from the paragraph that it belongs to. */
export function floatingOf({ laid, x, y }: Standing, section: SectionRecord): StandingDrawing[] {
  const { pictures, shapes } = laid.content;
  return [...pictures, ...shapes]
    .filter(({ float }) => float !== 'inline')
    .map((drawing) => {
      const anchor = {
        section,
        columnLeft: x,
        columnWidth: laid.width,
        textLeft: x + laid.indent,
        top: y,
      };
      return { drawing, box: floatingBox(drawing, anchor), text: textOf(laid, drawing) };
    });
}

const textOf = ({ texts }: LaidParagraph, drawing: Floating) =>
  'fill' in drawing ? texts.get(drawing) : undefined;

/** What a page paints itself: text boxes. All else is a picture, or stands for something that cannot be shown. */
const isTextBox = (drawing: Floating) =>
  'fill' in drawing && drawing.kind === 'shape' && drawing.text === '';

/** Pictures of a paragraph, those in its text boxes too. */
export function picturesOf(standing: Standing, section: SectionRecord): StandingDrawing[] {
  const { laid, x, y } = standing;
  const inline = laid.inline.map(({ drawing, w, h, ...at }) => ({
    drawing,
    box: { x: x + laid.indent + at.x, y: y + at.y, w, h },
    text: textOf(laid, drawing),
  }));
  return [...inline, ...floatingOf(standing, section)].flatMap((found) => {
    const { drawing, box, text } = found;
    if (!isTextBox(drawing)) return [found];
    if (!text || !('fill' in drawing)) return [];
    const at = textOrigin(box, drawing, text);
    return paragraphsIn(text, at.x, at.y).flatMap((inner) => picturesOf(inner, section));
  });
}
