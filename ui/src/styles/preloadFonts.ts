import text from '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2?url';
import headings from '@fontsource-variable/space-grotesk/files/space-grotesk-latin-wght-normal.woff2?url';

let asked = false;

/** Fetches the faces that every page needs before it is drawn, so that its words do not change under the eyes. */
export function preloadFonts(): void {
  if (asked || typeof document === 'undefined') return;
  asked = true;
  for (const href of [text, headings]) {
    const link = document.createElement('link');
    Object.assign(link, { rel: 'preload', as: 'font', type: 'font/woff2', crossOrigin: '', href });
    document.head.append(link);
  }
}
