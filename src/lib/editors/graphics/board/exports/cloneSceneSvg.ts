import { DISPLAY_FAMILY, fontStack } from '@dovrane/engines/graphics/fonts/boardFonts.ts';
import { fontStyleFor } from '@dovrane/engines/graphics/fonts/embedFonts.ts';
import { fetchFontData } from '@dovrane/engines/graphics/fonts/fontsInPage.ts';
import { collectFontUsage } from '@dovrane/engines/graphics/fonts/fontUsage.ts';
import type { Box } from '@dovrane/engines/graphics/scene/shapes.ts';

/** The part of a drawing that leaves, and the colour that lies under it. */
export interface ExportFrame extends Box {
  ground?: string | undefined;
}

const SVG = 'http://www.w3.org/2000/svg';

/** A copy of the drawing, cut to the frame and without anything that belongs to editing. */
export function cloneSceneSvg(
  live: SVGSVGElement,
  frame: ExportFrame,
  skipSelector: string,
): { clone: SVGSVGElement; width: number; height: number } {
  const { x, y, w: width, h: height, ground = '' } = frame;
  const clone = live.cloneNode(true);
  if (!(clone instanceof SVGSVGElement)) throw new Error('Only an SVG element can be exported.');
  clone.setAttribute('width', String(width));
  clone.setAttribute('height', String(height));
  clone.setAttribute('viewBox', [x, y, width, height].join(' '));
  for (const name of ['class', 'aria-hidden']) clone.removeAttribute(name);
  clone.style.background = ground;
  clone.querySelector('[data-scene-world]')?.removeAttribute('transform');
  if (!clone.hasAttribute('xmlns')) clone.setAttribute('xmlns', SVG);
  for (const element of clone.querySelectorAll(skipSelector)) element.remove();
  // Outside the page nobody knows its variables.
  for (const text of clone.querySelectorAll('[font-family^="var("]')) {
    text.setAttribute('font-family', fontStack(DISPLAY_FAMILY));
  }
  return { clone, width, height };
}

/** The fonts of its letters go along. */
export async function embedExportFonts(clone: SVGSVGElement): Promise<void> {
  const css = await fontStyleFor(collectFontUsage(clone), fetchFontData);
  if (css === '') return;
  const style = document.createElementNS(SVG, 'style');
  style.textContent = css;
  clone.prepend(style);
}

export async function exportSceneSvg(
  live: SVGSVGElement,
  { frame, skipSelector }: { frame: ExportFrame; skipSelector: string },
): Promise<string> {
  const { clone } = cloneSceneSvg(live, frame, skipSelector);
  await embedExportFonts(clone);
  const text = new XMLSerializer().serializeToString(clone);
  return `data:image/svg+xml;charset=utf-8,${encodeURIComponent(text)}`;
}
