import { fontUrl } from '@dovrane/engines/fonts/fontLoader.ts';
import { boardFontCss } from '@dovrane/engines/graphics/fonts/boardFonts.ts';

let sheet: CSSStyleSheet | undefined;

/** Names the families of drawings to the page, which fetches a face when letters first stand in it. */
export function bringBoardFonts(): void {
  if (sheet) return;
  sheet = new CSSStyleSheet();
  sheet.replaceSync(boardFontCss(fontUrl('').replace(/\/$/, '')));
  document.adoptedStyleSheets.push(sheet);
}
