const QUIET = 250;
const PARAMETER = 'dv-debug-headings';

const isOwnComputer = ({ protocol, hostname }: Location) =>
  protocol === 'file:' || hostname === 'localhost' || hostname.startsWith('127.');

interface Skip {
  prevLevel: number;
  nextLevel: number;
  delta: number;
  prev: Element;
  next: Element;
}

/** Headings that go down by more than one level leave those who listen to a page in doubt. */
export function skippedHeadings(within: ParentNode): Skip[] {
  const headings = [...within.querySelectorAll('h1, h2, h3, h4, h5, h6')];
  return headings.slice(1).flatMap((next, at) => {
    const prev = headings[at];
    if (!prev) return [];
    const [prevLevel, nextLevel] = [Number(prev.tagName[1]), Number(next.tagName[1])];
    const delta = nextLevel - prevLevel;
    return delta > 1 ? [{ prevLevel, nextLevel, delta, prev, next }] : [];
  });
}

/** Tells whoever writes lessons of skipped levels, on their own computer or when asked to; answers how to stop. */
export function watchHeadingLevels(): () => void {
  const isAsked = new URLSearchParams(location.search).has(PARAMETER);
  if (!isAsked && !isOwnComputer(location)) return () => {};
  const main = document.querySelector('#dv-flow-main') ?? document.body;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const look = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      for (const { prevLevel, nextLevel, delta, prev, next } of skippedHeadings(main)) {
        console.warn(`[a11y] heading skip h${prevLevel} → h${nextLevel} (delta=${delta})`, {
          prev,
          next,
        });
      }
    }, QUIET);
  };
  const watcher = new MutationObserver(look);
  watcher.observe(main, { childList: true, subtree: true });
  look();
  return () => {
    watcher.disconnect();
    clearTimeout(timer);
  };
}
