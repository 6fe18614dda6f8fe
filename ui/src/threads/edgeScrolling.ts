/** How near to an edge the pointer must be, and how far a frame then scrolls at most, in px. */
const EDGE = 48;
const FASTEST = 14;

/** The nearest box around an element that scrolls up and down. */
export function scrollBoxOf(element: Element): HTMLElement | undefined {
  for (let box = element.parentElement; box; box = box.parentElement) {
    const { overflowY } = getComputedStyle(box);
    if (/auto|scroll/.test(overflowY) && box.scrollHeight > box.clientHeight) return box;
  }
  return undefined;
}

/** Scrolls a box for as long as something is dragged near its upper or lower edge; returns how to stop. */
export function scrollAtEdges(box: HTMLElement): () => void {
  let speed = 0;
  let frame = 0;

  function follow({ clientY }: DragEvent) {
    const { top, bottom } = box.getBoundingClientRect();
    const above = Math.max(0, top + EDGE - clientY);
    const below = Math.max(0, clientY - (bottom - EDGE));
    speed = (Math.min(EDGE, below) - Math.min(EDGE, above)) * (FASTEST / EDGE);
    if (speed !== 0 && frame === 0) frame = requestAnimationFrame(scroll);
  }

  function scroll() {
    box.scrollTop += speed;
    frame = speed === 0 ? 0 : requestAnimationFrame(scroll);
  }

  document.addEventListener('dragover', follow);
  return () => {
    document.removeEventListener('dragover', follow);
    cancelAnimationFrame(frame);
  };
}
