interface Watched {
  /** Which sheets are in sight, or within a screen of it. */
  onNear(near: ReadonlySet<number>): void;
  onCurrent(index: number): void;
}

/** Follows which sheets of a scrolling column are near, and which one is being read. */
export function watchSheets(host: HTMLElement, { onNear, onCurrent }: Watched): () => void {
  if (typeof IntersectionObserver === 'undefined') return () => {};
  const near = new Set<number>();
  const middle = new Set<number>();
  const sheetsOf = (root: HTMLElement) => root.querySelectorAll<HTMLElement>('[data-sheet]');
  const observe = (sheets: Set<number>, rootMargin: string, tell: () => void) =>
    new IntersectionObserver(
      (entries) => {
        for (const { target, isIntersecting } of entries) {
          const index = Number(target.getAttribute('data-sheet'));
          if (isIntersecting) sheets.add(index);
          else sheets.delete(index);
        }
        tell();
      },
      { root: host, rootMargin },
    );

  const tellCurrent = () => {
    const count = sheetsOf(host).length;
    if (count === 0) return;
    const { scrollTop, clientHeight, scrollHeight } = host;
    if (scrollTop <= 1) onCurrent(0);
    else if (scrollTop + clientHeight >= scrollHeight - 1) onCurrent(count - 1);
    else if (middle.size > 0) onCurrent(Math.min(...middle));
  };

  const observers = [
    observe(near, '100% 0px', () => onNear(new Set(near))),
    observe(middle, '-50% 0px', tellCurrent),
  ];
  const watched = new WeakSet<Element>();
  const watch = () => {
    for (const sheet of sheetsOf(host)) {
      if (watched.has(sheet)) continue;
      watched.add(sheet);
      for (const observer of observers) observer.observe(sheet);
    }
  };
  watch();
  const added = new MutationObserver(watch);
  added.observe(host, { childList: true });
  host.addEventListener('scroll', tellCurrent, { passive: true });
  return () => {
    added.disconnect();
    for (const observer of observers) observer.disconnect();
    host.removeEventListener('scroll', tellCurrent);
  };
}
