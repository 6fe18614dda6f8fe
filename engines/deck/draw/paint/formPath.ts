import type { FormPath } from '../forms/presetForm.ts';

/** A path as canvases take it. */
export function pathOf({ c }: Pick<FormPath, 'c'>): Path2D {
  const path = new Path2D();
  for (const [code, x1 = 0, y1 = 0, x2 = 0, y2 = 0, x = 0, y = 0] of c) {
    if (code === 0) path.moveTo(x1, y1);
    else if (code === 1) path.lineTo(x1, y1);
    else if (code === 2) path.bezierCurveTo(x1, y1, x2, y2, x, y);
    else if (code === 3) path.quadraticCurveTo(x1, y1, x2, y2);
    else path.closePath();
  }
  return path;
}
