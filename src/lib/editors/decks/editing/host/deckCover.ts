import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import { COVER_FILE } from '#lib/bridge/wire/deckFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { drawSlide } from '../../drawing/drawSlide.ts';
import { picturesOf } from '../canvas/deckPictures.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

const WIDTH = 640;

/** Stores a picture of the first slide for lists, which read no decks, whenever that has changed. */
export class DeckCover {
  readonly #files: Pick<AssetStore, 'writeAsset'>;
  #stored: unknown;

  constructor(files: Pick<AssetStore, 'writeAsset'>) {
    this.#files = files;
  }

  /** The stored one is that of this slide. */
  begin(editor: PresentationEditor): void {
    this.#stored = editor.slides.of(0);
  }

  async follow(editor: PresentationEditor): Promise<void> {
    const scene = editor.slides.of(0);
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d');
    if (scene === this.#stored || !context) return;
    this.#stored = scene;
    canvas.width = WIDTH;
    canvas.height = Math.round(WIDTH * editor.aspect);
    const pictures = new SlidePictures(picturesOf(editor.core, editor.options.resolveMedia));
    const [slideWidth] = editor.slides.size;
    const isWanted = () => !editor.isDestroyed;
    await drawSlide(context, scene, { slideWidth, layout: editor.layout, pictures, isWanted });
    pictures.free();
    const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/webp', 0.85));
    if (!blob || !isWanted()) return;
    await this.#files.writeAsset(COVER_FILE, new Uint8Array(await blob.arrayBuffer()));
  }
}
