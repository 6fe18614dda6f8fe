import type { SceneImages } from '@dovrane/engines/deck/draw/canvas.ts';
import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { isOutside } from '@dovrane/engines/deck/read/references.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { SlidePictures, type PictureFiles } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import type { ResolveMedia } from '../editorOptions.ts';
import type { SlideView } from '../slideView.ts';
import { fetchMedia } from './fetchMedia.ts';

/** The files of a deck's pictures, which lie in it or outside. */
export const picturesOf = (
  core: OpenDeck,
  resolve: ResolveMedia | undefined,
  added: ReadonlyMap<string, Uint8Array> = new Map(),
): PictureFiles => ({
  get(name) {
    const bytes = added.get(name) ?? mediaBytes(core, name);
    return bytes.length > 0 ? bytes : fetchMedia(name, resolve);
  },
});

/** The pictures of the slide in sight, and of those that are drawn elsewhere; they lie in the deck or outside. */
export class DeckPictures {
  readonly #shown: SlidePictures;
  readonly #elsewhere: SlidePictures;
  /** What somebody has added lies here before it can be fetched. */
  readonly #added = new Map<string, Uint8Array>();
  /** What was fetched for the slide in sight: whoever copies a picture has no time to fetch it. */
  readonly #fetched = new Map<string, Uint8Array>();
  #wanted = '';

  constructor(core: OpenDeck, resolve: ResolveMedia | undefined) {
    const files = picturesOf(core, resolve, this.#added);
    this.#shown = new SlidePictures({
      get: async (name) => {
        const bytes = await files.get(name);
        if (bytes && isOutside(name)) this.#fetched.set(name, bytes);
        return bytes;
      },
    });
    this.#elsewhere = new SlidePictures(files);
  }

  know(name: string, bytes: Uint8Array): void {
    this.#added.set(name, bytes);
  }

  /** A picture beside the deck, if it is at hand. */
  fileOf(name: string): Uint8Array | undefined {
    return this.#added.get(name) ?? this.#fetched.get(name);
  }

  get images(): SceneImages {
    return this.#shown.images;
  }

  get imagesElsewhere(): SceneImages {
    return this.#elsewhere.images;
  }

  /** Fetches what the slide in sight needs; tells of each picture that has come. */
  show([scene, width, , scale]: SlideView, onPicture: () => void): void {
    const names = sceneImageRefs(scene);
    const wanted = [width, ...names].join('\n');
    if (wanted === this.#wanted) return;
    this.#wanted = wanted;
    for (const name of this.#fetched.keys()) if (!names.includes(name)) this.#fetched.delete(name);
    void this.#shown.show([scene], { width, scale }, onPicture);
  }

  bring(
    scene: SlideScene,
    size: { width: number; scale: number },
    onPicture: () => void,
  ): Promise<void> {
    return this.#elsewhere.show([scene], size, onPicture);
  }

  free(): void {
    this.#shown.free();
    this.#elsewhere.free();
  }
}
