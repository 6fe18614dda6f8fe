import { parseSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { withoutAskedText } from '@dovrane/players/deck/lesson/hasLesson.ts';
import { picturesOf } from '../../canvas/deckPictures.ts';
import { playedDeck } from '../playedDeck.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';

export interface PreviewedDeck {
  deck: SnapshotPresentation;
  free(): void;
}

/** The deck as it is now, to be tried while it stays open. What comes step by step is there at once. */
export async function previewedDeck(editor: PresentationEditor): Promise<PreviewedDeck> {
  const source = playedDeck(editor);
  const snapshot = withoutAskedText(parseSnapshot(await source.deckJson()));
  const slides = snapshot.slides.map((slide) => ({ ...slide, anims: [] }));
  const pictures = new SlidePictures(picturesOf(editor.core, editor.options.resolveMedia));
  const deck = new SnapshotPresentation(
    { ...snapshot, slides },
    {
      layout: editor.layout,
      images: pictures.images,
      pictures,
      readMedia: (name) => source.assetBytes(name),
    },
  );
  return { deck, free: () => pictures.free() };
}
