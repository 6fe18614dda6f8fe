import { fitText } from './fitText.ts';

/** Fits the text of a block anew when something in it was opened, turned or loaded; keys scroll what is still too long. */
export function keepFitting(box: HTMLElement): () => void {
  const look = () => {
    const scrolls = box.scrollHeight > box.clientHeight + 1;
    box.toggleAttribute('data-scrolls', scrolls);
    if (scrolls) box.tabIndex = 0;
    else box.removeAttribute('tabindex');
  };
  const fit = () => {
    fitText(box);
    look();
  };
  // Whatever fits it to its first size has done so by then.
  const sizes = new ResizeObserver(() => requestAnimationFrame(look));
  const changes = new MutationObserver(fit);
  sizes.observe(box);
  changes.observe(box, { childList: true, subtree: true, characterData: true });
  box.addEventListener('load', fit, true);
  return () => {
    sizes.disconnect();
    changes.disconnect();
    box.removeEventListener('load', fit, true);
  };
}
