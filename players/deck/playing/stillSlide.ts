import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';
import { AnimationSequencer } from '@dovrane/engines/deck/steps/animationSequencer.ts';
import { canvasPlace } from './canvasPlace.ts';

/** Where the player draws its slides as long as it shows nothing else. */
export const windowPlace = ({ aspect }: SnapshotPresentation) =>
  canvasPlace({ width: innerWidth, height: innerHeight, ratio: devicePixelRatio }, aspect);

/** Draws a slide as the player begins it, while there is no player yet. */
export const stillSlide =
  (deck: SnapshotPresentation, slide: number) => (canvas: HTMLCanvasElement) => {
    const { left, top, w, h, width, height } = windowPlace(deck);
    canvas.width = width;
    canvas.height = height;
    const px = { left, top: Math.max(0, top), width: w, height: h };
    for (const [side, length] of Object.entries(px)) canvas.style.setProperty(side, `${length}px`);
    const steps = new AnimationSequencer(deck.animationsOf(slide));
    let isLeft = false;
    const draw = () => {
      if (!isLeft) deck.renderTo(canvas, slide, (name) => steps.fxFor(name, 0));
    };
    draw();
    void deck.bring(slide, width, draw);
    return () => {
      isLeft = true;
    };
  };
