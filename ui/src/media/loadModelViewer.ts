/** No file is there, and no page: the viewer finds no decoder instead of asking a foreign host. */
const NOWHERE = '/_app/no-decoder/';

/** Loads the viewer of 3D models. It reads these settings as its first element is made. */
export async function loadModelViewer(): Promise<void> {
  Object.assign(globalThis, {
    ModelViewerElement: {
      dracoDecoderLocation: NOWHERE,
      ktx2TranscoderLocation: NOWHERE,
      lottieLoaderLocation: NOWHERE,
    },
  });
  await import('@google/model-viewer');
}
