import type { XmlElement } from '../office/xmlNodes.ts';
import type { Drawing } from './drawings/drawing.ts';
import type { PictureRecord, ShapeRecord } from './records.ts';

interface Placed {
  drawing: Drawing;
  off: number;
}

export const pictureRecords = (drawings: readonly Placed[]): PictureRecord[] =>
  drawings.flatMap(({ drawing, off }) =>
    drawing.is === 'picture' ? [{ ...drawing, off, is: undefined }] : [],
  );

export const shapeRecords = (
  drawings: readonly Placed[],
  blocksOf: (content: XmlElement) => number,
): ShapeRecord[] =>
  drawings
    .flatMap(({ drawing, off }) => (drawing.is === 'shape' ? [{ ...drawing, off }] : []))
    .map(({ content, ...shape }, i) => {
      const blocks = content ? blocksOf(content) : 0;
      return { ...shape, is: undefined, i, blocks };
    });
