import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { pictureIn } from '#lib/bridge/wire/artifactCover.ts';
import { COVER_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { drawSlide } from '../../drawing/drawSlide.ts';
import { picturesOf } from '../canvas/deckPictures.ts';
import type { PresentationEditor } from '../presentationEditor.ts';

const WIDTH = 640;

/**
 * Stores a picture of the first slide for lists, which read no decks, whenever that has changed or there is none, as for
 * a deck that an agent has written.
 */
export class DeckCover {
  readonly #files: Pick<AssetStore, 'writeAsset'>;
  readonly #isThere: () => Promise<boolean>;
  #stored: unknown;
  #looked = false;

  constructor(files: Pick<AssetStore, 'writeAsset'>, isThere: () => Promise<boolean>) {
    this.#files = files;
    this.#isThere = isThere;
  }

  /** What is stored is of this slide, if anything is. */
  begin(editor: PresentationEditor): void {
    this.#stored = editor.slides.of(0);
    this.#looked = false;
  }

  async follow(editor: PresentationEditor): Promise<void> {
    const scene = editor.slides.of(0);
    if (scene === this.#stored && !this.#looked && !(await this.#isThere())) {
      this.#stored = undefined;
    }
    this.#looked = true;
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

/** Where nobody can say, there is nothing to be done about it. */
export async function hasCover(artifactId: string): Promise<boolean> {
  if (!hasBridge() || !isChannelAvailable('artifact:covers')) return true;
  const [found] = await getBridge().invoke('artifact:covers', {
    ids: [bareArtifactId(artifactId)],
  });
  return found?.cover ? pictureIn(found.cover)?.path === COVER_FILE : false;
}
