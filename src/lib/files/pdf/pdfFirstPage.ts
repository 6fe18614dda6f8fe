import { openPdf } from './pdfLibrary.ts';

const FIRST_PAGE_WIDTH = 360;
const QUALITY = 0.72;

/** A small picture of a document's first page, as a data URL. */
export async function pdfFirstPage(
  bytes: Uint8Array,
  width = FIRST_PAGE_WIDTH,
): Promise<string | null> {
  const opening = await openPdf(bytes);
  try {
    const page = await (await opening.promise).getPage(1);
    const natural = page.getViewport({ scale: 1 });
    const viewport = page.getViewport({ scale: width / natural.width });
    const canvas = document.createElement('canvas');
    canvas.width = Math.ceil(viewport.width);
    // What a tall page has below that is cut off.
    canvas.height = Math.ceil(Math.min(viewport.height, width * 2));
    if (!canvas.getContext('2d')) return null;
    await page.render({ canvas, viewport }).promise;
    return canvas.toDataURL('image/jpeg', QUALITY);
  } finally {
    await opening.destroy();
  }
}
