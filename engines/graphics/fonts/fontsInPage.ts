import { fontUrl } from '../../fonts/fontLoader.ts';
import { fetchPackageFile } from '../../fonts/packageFiles.ts';
import { boardFontCss } from './boardFonts.ts';
import type { FetchFontFile } from './embedFonts.ts';

let style: HTMLStyleElement | undefined;

/** Tells the page where the fonts of graphics are. It fetches those in which something is written. */
export function showBoardFonts(): void {
  if (style) return;
  style = document.createElement('style');
  style.textContent = boardFontCss(fontUrl('').replace(/\/$/, ''));
  document.head.append(style);
}

export const fetchFontData: FetchFontFile = async (file) => {
  const answer = await fetchPackageFile(fontUrl(file)).catch(() => undefined);
  if (!answer?.ok) return undefined;
  const font = new Blob([await answer.arrayBuffer()], { type: 'font/woff2' });
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.addEventListener('loadend', () => resolve(reader.result?.toString()));
    reader.readAsDataURL(font);
  });
};
