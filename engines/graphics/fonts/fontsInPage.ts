import { fontUrl } from '../../fonts/fontLoader.ts';
import { fetchPackageFile } from '../../fonts/packageFiles.ts';
import type { FetchFontFile } from './embedFonts.ts';

/** A font for an export that is made in the page. */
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
