import type { SnapshotPresentation } from '@dovrane/engines/deck/snapshot/snapshotPresentation.ts';

/** Draws slides on canvases of a page, one after the other: the pictures of only a few are held at a time. */
export function slidePainter(deck: SnapshotPresentation) {
  const shown = new Set<HTMLCanvasElement>();
  const waiting = new Set<HTMLCanvasElement>();
  let queue = Promise.resolve();
  let inHand: HTMLCanvasElement | undefined;

  async function paint(canvas: HTMLCanvasElement, slide: number): Promise<void> {
    waiting.delete(canvas);
    const width = Math.round(canvas.clientWidth * Math.min(2, devicePixelRatio));
    if (width === 0 || !shown.has(canvas)) return;
    inHand = canvas;
    canvas.width = width;
    canvas.height = Math.round(width * deck.aspect);
    const draw = () => shown.has(canvas) && deck.renderTo(canvas, slide);
    draw();
    // Letters may come when the pictures are those of another slide.
    await deck.bring(slide, width, () => (inHand === canvas ? draw() : ask(canvas, slide)));
    inHand = undefined;
  }

  function ask(canvas: HTMLCanvasElement, slide: number): void {
    if (waiting.has(canvas)) return;
    waiting.add(canvas);
    queue = queue
      .then(() => paint(canvas, slide))
      .catch((error: unknown) => console.warn('[decks]', error));
  }

  /** Draws a slide whenever its canvas has another size. */
  return (slide: number) => (canvas: HTMLCanvasElement) => {
    const observer = new ResizeObserver(() => ask(canvas, slide));
    observer.observe(canvas);
    shown.add(canvas);
    return () => {
      observer.disconnect();
      shown.delete(canvas);
    };
  };
}
