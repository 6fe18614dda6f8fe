import { decodeMediaImages } from '../draw/pictures/decodeMediaImages.ts';
import type { SceneShape, SlideScene } from '../scene.ts';

/** Where the files of pictures come from: a map of them, or whoever fetches each when it is needed. */
export interface PictureFiles {
  get(name: string): Uint8Array | undefined | Promise<Uint8Array | undefined>;
}

/**
 * The pictures of the slide in sight and of its neighbours, as large as they are shown: those of a whole deck would
 * need gigabytes.
 */
export class SlidePictures {
  /** By their names; it changes as slides come and go. */
  readonly images = new Map<string, ImageBitmap | null>();
  readonly #widths = new Map<string, number>();
  readonly #files: PictureFiles;
  #call = 0;

  constructor(files: PictureFiles) {
    this.#files = files;
  }

  /** On a canvas of this width, at so many pixels to the EMU. Tells whenever there is a picture more. */
  async show(
    scenes: readonly SlideScene[],
    { width: canvasWidth, scale }: { width: number; scale: number },
    onPicture: () => void,
  ): Promise<void> {
    const call = (this.#call += 1);
    const wanted = shownWidths(scenes, canvasWidth, scale);
    for (const name of this.images.keys()) if (!wanted.has(name)) this.#drop(name);
    for (const [name, width] of wanted) {
      if ((this.#widths.get(name) ?? 0) >= width) continue;
      const file = await this.#files.get(name);
      if (call !== this.#call) return;
      // One by one, so that only one of them is there in full size.
      const image = file && (await decodeMediaImages(new Map([[name, file]]), width)).get(name);
      if (call !== this.#call) {
        image?.close();
        return;
      }
      this.#drop(name);
      // What did not come may come the next time.
      if (file) this.#widths.set(name, width);
      this.images.set(name, image ?? null);
      onPicture();
    }
  }

  free(): void {
    this.#call += 1;
    for (const name of this.images.keys()) this.#drop(name);
  }

  #drop(name: string): void {
    this.images.get(name)?.close();
    this.images.delete(name);
    this.#widths.delete(name);
  }
}

/** How many pixels wide each picture is needed. */
function shownWidths(scenes: readonly SlideScene[], canvasWidth: number, scale: number) {
  const widths = new Map<string, number>();
  const need = (name: string | undefined, width: number) => {
    if (name) widths.set(name, Math.max(widths.get(name) ?? 0, Math.ceil(width)));
  };
  for (const { bgimg, shapes, backdrop = [] } of scenes) {
    need(bgimg, canvasWidth);
    for (const shape of [...backdrop, ...shapes]) {
      need(shape.img, pictureWidth(shape) * scale);
      need(shape.imgfill?.img, (shape.w ?? 0) * scale);
      // Tiles stand in their own size.
      need(shape.tilefill?.img, Infinity);
    }
  }
  return widths;
}

function pictureWidth({ w = 0, h = 0, crop, fit }: SceneShape): number {
  const seen = 1 - ((crop?.l ?? 0) + (crop?.r ?? 0)) / 100_000;
  // What covers a box can be wider than it.
  return (fit === 'cover' ? 2 * Math.max(w, h) : w) / Math.max(0.05, seen);
}
