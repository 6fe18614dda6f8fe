import type { Attachment } from 'svelte/attachments';

/** What is wider than its place can be reached by keyboard, and scrolled; nobody stops at what fits. */
export const scrollsByKeys: Attachment<HTMLElement> = (element) => {
  const observer = new ResizeObserver(() => {
    if (element.scrollWidth > element.clientWidth) element.tabIndex = 0;
    else element.removeAttribute('tabindex');
  });
  for (const one of [element, ...element.children]) observer.observe(one);
  return () => observer.disconnect();
};
