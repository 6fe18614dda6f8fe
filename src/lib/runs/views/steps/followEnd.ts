import { oncePerFrame } from '../../streaming/oncePerFrame.ts';

/** Keeps the end of a growing text in view, at most once per display frame. */
export function followEnd(element: HTMLElement): () => void {
  const frame = oncePerFrame(() => {
    if (element.checkVisibility()) element.scrollTop = element.scrollHeight;
  });
  const changes = new MutationObserver(frame.request);
  changes.observe(element, { childList: true, characterData: true, subtree: true });
  // A text that was folded grew unseen.
  const sizes = new ResizeObserver(frame.request);
  sizes.observe(element);
  return () => {
    changes.disconnect();
    sizes.disconnect();
    frame.cancel();
  };
}
