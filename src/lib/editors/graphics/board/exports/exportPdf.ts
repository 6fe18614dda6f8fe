import {
  writePdf,
  type PdfPage,
  type PdfWords,
} from '@dovrane/engines/graphics/export/writePdf.ts';
import type { ExportFrame } from './cloneSceneSvg.ts';
import { paintScene } from './rasterizeScene.ts';

/** One page for each frame. */
export async function exportPdf(
  live: SVGSVGElement,
  frames: readonly ExportFrame[],
  skipSelector: string,
): Promise<Uint8Array<ArrayBuffer>> {
  const pages: PdfPage[] = [];
  for (const frame of frames) {
    const backgroundColor = frame.ground ?? '#ffffff';
    const canvas = await paintScene(live, { frame, skipSelector, backgroundColor });
    const pixels = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height);
    if (!pixels) throw new Error('Canvas 2D context unavailable');
    pages.push({ width: frame.w, height: frame.h, pixels, words: wordsIn(live, frame) });
  }
  return writePdf(pages);
}

/** The lines of all texts that can be seen, with their places on the page. */
function wordsIn(live: SVGSVGElement, frame: ExportFrame): PdfWords[] {
  const world = live.querySelector<SVGGElement>('[data-scene-world]')?.getScreenCTM()?.inverse();
  if (!world) return [];
  const lines = [...live.querySelectorAll<SVGTextContentElement>('text > tspan, textPath')];
  return lines.flatMap((line) => {
    const text = line.textContent ?? '';
    const placed = line.getScreenCTM();
    if (text.trim() === '' || !placed || line.closest('[display="none"]')) return [];
    const start = line.getStartPositionOfChar(0);
    const turned = line.getRotationOfChar(0);
    const { a, b, c, d, e, f } = world.multiply(placed).translate(start.x, start.y).rotate(turned);
    return [
      {
        text,
        matrix: [a, b, c, d, e - frame.x, f - frame.y] as const,
        fontSize: Number.parseFloat(getComputedStyle(line).fontSize),
        width: line.getComputedTextLength(),
      },
    ];
  });
}
