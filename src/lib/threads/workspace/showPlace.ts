/** So many frames in a row a place stands still once everything around it is drawn. */
const STILL = 3;

/**
 * Brings a place of a conversation to the top of the view. Rows get their heights as they come into
 * view, so it is brought there again until it stays, or the person moves.
 */
export function showPlace(place: Element, scroller: HTMLElement): void {
  const moves = new AbortController();
  for (const move of ['wheel', 'touchstart', 'pointerdown', 'keydown']) {
    const stop = () => moves.abort();
    scroller.addEventListener(move, stop, { passive: true, signal: moves.signal });
  }
  let offset = Number.NaN;
  let still = 0;
  const show = () => {
    if (moves.signal.aborted) return;
    place.scrollIntoView();
    still = scroller.scrollTop === offset ? still + 1 : 0;
    offset = scroller.scrollTop;
    if (still < STILL) requestAnimationFrame(show);
    else moves.abort();
  };
  show();
}
