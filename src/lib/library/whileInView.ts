import type { Attachment } from 'svelte/attachments';

/** Answers how to end what it has begun. */
type Begin = () => () => void;

const watched = new WeakMap<Element, { begin: Begin; end?: (() => void) | undefined }>();

/** One for all elements, so that those that come together are told of together. */
let observer: IntersectionObserver | undefined;

/** Goes on for as long as the element can be seen. */
export const whileInView =
  (begin: Begin): Attachment =>
  (element) => {
    observer ??= new IntersectionObserver(look);
    watched.set(element, { begin });
    observer.observe(element);
    return () => {
      observer?.unobserve(element);
      watched.get(element)?.end?.();
      watched.delete(element);
    };
  };

function look(entries: readonly IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    const one = watched.get(target);
    if (!one) continue;
    if (isIntersecting) {
      one.end ??= one.begin();
    } else {
      one.end?.();
      one.end = undefined;
    }
  }
}
