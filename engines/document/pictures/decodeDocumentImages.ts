import type { PlannedImage } from './planDocumentImages.ts';

type Decode = (blob: Blob, options: ImageBitmapOptions) => Promise<ImageBitmap>;

export interface DecodingCallbacks {
  /** Nobody waits for the pictures any more. */
  gone: () => boolean;
  settled: (name: string, bitmap: ImageBitmap | undefined) => void;
}

/** Decodes one picture after the other, so that large ones never need their memory at once. */
export async function decodeDocumentImages(
  plan: readonly PlannedImage[],
  { gone, settled }: DecodingCallbacks,
  decode: Decode = (blob, options) => createImageBitmap(blob, options),
): Promise<void> {
  for (const image of plan) {
    if (gone()) return;
    const bitmap = await decoded(image, decode);
    if (gone()) {
      bitmap?.close();
      return;
    }
    settled(image.name, bitmap);
  }
}

async function decoded(
  { bytes, type, width, height, smaller }: PlannedImage,
  decode: Decode,
): Promise<ImageBitmap | undefined> {
  const size = { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' } as const;
  const blob = new Blob([bytes.slice()], { type });
  // A picture that cannot be decoded keeps its frame.
  const bitmap = await decode(blob, smaller ? size : {}).catch(() => undefined);
  if (!bitmap || bitmap.width * bitmap.height <= width * height) return bitmap;
  bitmap.close();
  return undefined;
}
