/** Tells which of the targets are in a scroller's view; the margin makes that view larger, or cuts it. */
export function watchSight(
  scroller: HTMLElement,
  targets: readonly Element[],
  rootMargin: string,
  tell: (seen: ReadonlySet<Element>) => void,
): () => void {
  const seen = new Set<Element>();
  const observer = new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) {
        if (isIntersecting) seen.add(target);
        else seen.delete(target);
      }
      tell(new Set(seen));
    },
    { root: scroller, rootMargin },
  );
  for (const target of targets) observer.observe(target);
  return () => observer.disconnect();
}
