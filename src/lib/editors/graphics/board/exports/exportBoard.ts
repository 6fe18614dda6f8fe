import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import type { Box } from '@dovrane/engines/graphics/scene/shapes.ts';
import { exportSceneSvg, type ExportFrame } from './cloneSceneSvg.ts';
import { rasterizeScene } from './rasterizeScene.ts';

export const SKIPPED = '[data-export-skip]';
/** Boards are white. */
const GROUND = '#ffffff';

export type PictureFormat = 'svg' | 'png' | 'jpeg';

export const frameOf = ({ x, y, w, h }: Artboard | Box): ExportFrame => ({
  x,
  y,
  w,
  h,
  ground: GROUND,
});

/** A part of the drawing as a "data:" address. */
export function exportPicture(
  svg: SVGSVGElement,
  frame: ExportFrame,
  format: PictureFormat,
  { pixelRatio = 2, transparent = false } = {},
): Promise<string> {
  const skipSelector = SKIPPED;
  if (format === 'svg') return exportSceneSvg(svg, { frame, skipSelector });
  if (format === 'jpeg') {
    const looks = { backgroundColor: frame.ground, mimeType: 'image/jpeg', quality: 0.92 };
    return rasterizeScene(svg, { frame, skipSelector, pixelRatio, ...looks });
  }
  const { ground, ...bare } = frame;
  return transparent
    ? rasterizeScene(svg, { frame: bare, skipSelector, pixelRatio })
    : rasterizeScene(svg, { frame, skipSelector, pixelRatio, backgroundColor: ground });
}
