import { decodeMetafile, isMetafile, MOST_PIXELS } from './decodeMetafile.ts';

/**
 * The pictures among these files, by their names; what is no picture is left out. Photographs are kept no wider than
 * they are shown, since one of 12 megapixels takes 48 MB. The caller closes them.
 */
export async function decodeMediaImages(
  files: ReadonlyMap<string, Uint8Array>,
  mostPixelsWide = Infinity,
): Promise<Map<string, ImageBitmap>> {
  const images = new Map<string, ImageBitmap>();
  // One after the other, so that only one of them is there in full size.
  for (const [name, bytes] of files) {
    const image = await decoded(bytes, mostPixelsWide);
    if (image) images.set(name, image);
  }
  return images;
}

async function decoded(bytes: Uint8Array, mostPixelsWide: number) {
  try {
    if (isDrawing(bytes)) return await decodedDrawing(bytes, mostPixelsWide);
    if (isMetafile(bytes)) return await decodeMetafile(bytes, mostPixelsWide);
    return await decodedPhoto(bytes, mostPixelsWide);
  } catch {
    // A broken file, or a format that nobody draws: its slide is shown without it.
    return undefined;
  }
}

async function decodedPhoto(bytes: Uint8Array, mostPixelsWide: number): Promise<ImageBitmap> {
  const image = await createImageBitmap(new Blob([new Uint8Array(bytes)]));
  if (image.width <= mostPixelsWide) return image;
  const smaller = await createImageBitmap(image, {
    resizeWidth: Math.round(mostPixelsWide),
    resizeHeight: Math.max(1, Math.round((image.height * mostPixelsWide) / image.width)),
    resizeQuality: 'high',
  });
  image.close();
  return smaller;
}

const isDrawing = (bytes: Uint8Array) =>
  /^(ï»¿)?\s*<(\?xml|svg|!--|!DOCTYPE svg)/i.test(String.fromCharCode(...bytes.subarray(0, 64)));

/** Only elements of a page can draw an SVG file. It is drawn as large as it is shown, so that it stays sharp. */
async function decodedDrawing(bytes: Uint8Array, mostPixelsWide: number): Promise<ImageBitmap> {
  const image = new Image();
  // From an address of another kind, browsers would let nobody change the colours of some.
  image.src = `data:image/svg+xml,${encodeURIComponent(new TextDecoder().decode(bytes))}`;
  await image.decode();
  // Some have no size of their own.
  const { naturalWidth: width, naturalHeight: height } =
    image.naturalWidth && image.naturalHeight ? image : { naturalWidth: 512, naturalHeight: 512 };
  const wanted = Number.isFinite(mostPixelsWide) ? mostPixelsWide / width : 1;
  const scale = Math.min(wanted, MOST_PIXELS / Math.max(width, height));
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(width * scale)),
    Math.max(1, Math.round(height * scale)),
  );
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.transferToImageBitmap();
}
