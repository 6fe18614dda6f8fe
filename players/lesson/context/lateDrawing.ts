import { isPage, scrollerOf } from '../scrolling/scroller.ts';

const coming = new Set<Promise<unknown>>();
/** What is only drawn once somebody comes near. */
const waiting = new Set<() => void>();

/** For what is drawn some time after its block: whoever takes a picture of the page waits for it. */
export function drawsLate(work: Promise<unknown>): void {
  coming.add(work);
  const end = () => coming.delete(work);
  work.then(end, end);
}

/** Draws once the element comes near, or once somebody wants all of the page. */
export function drawWhenNear(element: Element, draw: () => Promise<unknown>): () => void {
  const scroller = scrollerOf(element);
  const observer = new IntersectionObserver(
    (entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) begin();
    },
    { root: isPage(scroller) ? null : scroller, rootMargin: '100% 0px' },
  );
  const stop = () => {
    observer.disconnect();
    waiting.delete(begin);
  };
  function begin() {
    stop();
    drawsLate(draw());
  }
  waiting.add(begin);
  observer.observe(element);
  return stop;
}

/** What comes may bring more that is to come. */
export async function allDrawn(): Promise<void> {
  for (const begin of waiting) begin();
  while (coming.size > 0) await Promise.allSettled(coming);
}
