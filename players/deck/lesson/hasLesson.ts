import type { DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { isLiveKind } from '../../blocks/liveKinds.ts';

/** Whether a deck asks or does anything by itself. Only then is it fetched what plays that. */
export const hasLesson = (deck: SnapshotPresentation): boolean =>
  deck.elearningEventsFull().length > 0 ||
  Array.from({ length: deck.slideCount }, (_, slide) => deck.interactiveObjects(slide)).some(
    (blocks) => blocks.some(({ kind }) => isLiveKind(kind)),
  );

/** Whether there is something in a deck that its authors may want to follow: variables, rules or chapters. */
export const hasGameLogic = (deck: SnapshotPresentation): boolean =>
  deck.elearningVars().length + deck.elearningEventsFull().length + deck.chapters().length > 0;

/** Where a question can be answered, its shape does not say it a second time. */
export function withoutAskedText(snapshot: DeckSnapshot): DeckSnapshot {
  const slides = snapshot.slides.map((slide) => {
    const live = new Set(
      slide.blocks
        .filter(({ kind }) => isLiveKind(kind))
        .map(({ link }) => link.slice(link.lastIndexOf('/') + 1)),
    );
    if (live.size === 0) return slide;
    const shapes = slide.scene.shapes.map((shape) =>
      live.has(`${shape.id}`) ? { ...shape, paras: [] } : shape,
    );
    return { ...slide, scene: { ...slide.scene, shapes } };
  });
  return { ...snapshot, slides };
}
