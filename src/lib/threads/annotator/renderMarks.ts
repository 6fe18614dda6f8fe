import { linesOf, outline, type Mark } from './marks.ts';

/** Makes one picture of a picture and what was drawn on it. */
export async function renderMarks(
  picture: HTMLImageElement,
  marks: readonly Mark[],
  type: string,
): Promise<Blob> {
  const { naturalWidth: width, naturalHeight: height } = picture;
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  context.drawImage(picture, 0, 0);
  context.lineJoin = context.lineCap = 'round';
  for (const mark of marks) {
    const path = new Path2D(outline(mark, width, height));
    for (const { colour, thickness } of linesOf(mark.colour, width, height)) {
      context.strokeStyle = colour;
      context.lineWidth = thickness;
      context.stroke(path);
    }
  }
  return canvas.convertToBlob({ type, quality: 0.9 });
}
