/** Drawings are made in the size they are shown in, and never wider or higher than this. */
export const MOST_PIXELS = 4096;

/** A drawing that hangs would keep the pictures after it waiting. */
const MOST_TIME = 5000;

const startsWith = (bytes: Uint8Array, ...start: number[]) =>
  start.every((value, at) => bytes[at] === value);

/** Old office programs draw their pictures in commands: EMF, and WMF with and without a head of its own. */
export const isMetafile = (bytes: Uint8Array) =>
  startsWith(bytes, 0xd7, 0xcd, 0xc6, 0x9a) ||
  startsWith(bytes, 1, 0, 9, 0) ||
  (startsWith(bytes, 1, 0, 0, 0) && String.fromCharCode(...bytes.subarray(40, 44)) === ' EMF') ||
  // Packed by itself (EMZ, WMZ), as no other kind of picture is.
  startsWith(bytes, 0x1f, 0x8b);

/** What draws them is fetched when a deck has one. */
export async function decodeMetafile(
  bytes: Uint8Array,
  mostPixelsWide: number,
): Promise<ImageBitmap | undefined> {
  const { convertMetafileToImageData } = await import('emf-converter/lite');
  const isSized = Number.isFinite(mostPixelsWide);
  const image = await convertMetafileToImageData(bytes, {
    // Its lines stay sharp where it is shown larger than it says.
    dpiScale: isSized ? 4 : 1,
    maxWidth: isSized ? Math.min(mostPixelsWide, MOST_PIXELS) : MOST_PIXELS,
    maxHeight: MOST_PIXELS,
    gdiAntialias: true,
    timeoutMs: MOST_TIME,
  });
  return image
    ? createImageBitmap(new ImageData(new Uint8ClampedArray(image.data), image.width))
    : undefined;
}
