import { tick } from 'svelte';

interface NearTopHooks {
  /** The sentinel stands for this window now. */
  arrived(key: string): void;
  /** The person has scrolled near the start of what is shown. */
  near(key: string): void;
  /** The scrolling element; null for the page itself. */
  root(): Element | null;
}

/** One and a half screens before the top, so that older turns are there when the person is. */
const REACH = '150% 0px 0px 0px';

/**
 * Watches an element at the top of a feed: `const sentinel = nearTopSentinel(…)`, and in the markup
 * `<div use:sentinel={key}>`, where the key names the oldest window shown.
 */
export function nearTopSentinel({ arrived, near, root }: NearTopHooks) {
  return (element: Element, firstKey: string) => {
    let key = firstKey;
    let gone = false;
    const observer =
      typeof IntersectionObserver === 'undefined'
        ? undefined
        : new IntersectionObserver(
            (entries) => {
              if (entries.some(({ isIntersecting }) => isIntersecting)) near(key);
            },
            { root: root(), rootMargin: REACH },
          );
    arrived(key);
    observer?.observe(element);
    return {
      async update(nextKey: string) {
        if (nextKey === key) return;
        key = nextKey;
        await tick();
        if (gone) return;
        arrived(nextKey);
        // A sentinel that is still in view has to say so again.
        observer?.unobserve(element);
        observer?.observe(element);
      },
      destroy() {
        gone = true;
        observer?.disconnect();
      },
    };
  };
}
