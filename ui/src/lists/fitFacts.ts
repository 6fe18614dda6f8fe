/**
 * Attaches to a line of facts. While the line is a row that does not wrap, those that find no room are marked
 * `data-dropped`, the least wanted first: their CSS order says how much each is wanted.
 */
export function fitFacts(line: HTMLElement): (() => void) | undefined {
  if (typeof ResizeObserver === 'undefined') return undefined;
  watched ??= watch();
  const { lines, sizes } = watched;
  lines.add(line);
  sizes.observe(line);
  return () => {
    lines.delete(line);
    sizes.unobserve(line);
  };
}

/** One observer for all lines, as a list may have thousands. */
let watched: ReturnType<typeof watch> | undefined;

function watch() {
  const lines = new Set<Element>();
  // Its first report comes before a line is painted, and none while the line is out of view.
  const sizes = new ResizeObserver((changes) => fit(changes.map(({ target }) => target)));
  document.fonts.addEventListener('loadingdone', () =>
    fit([...lines].filter((line) => line.checkVisibility({ contentVisibilityAuto: true }))),
  );
  return { lines, sizes };
}

/** First all lines are measured and then all are marked, so that the page is laid out once. */
function fit(lines: readonly Element[]) {
  for (const line of lines) {
    for (const fact of line.children) fact.removeAttribute('data-dropped');
  }
  for (const fact of lines.flatMap(withoutRoom)) fact.setAttribute('data-dropped', '');
}

function withoutRoom(line: Element): Element[] {
  const style = getComputedStyle(line);
  if (!style.display.endsWith('flex') || !style.flexDirection.startsWith('row')) return [];

  const gap = parseFloat(style.columnGap) || 0;
  const room = line.clientWidth - parseFloat(style.paddingLeft) - parseFloat(style.paddingRight);
  const drawn = [...line.children].flatMap((fact) => {
    const { display, position, order } = getComputedStyle(fact);
    if (display === 'none' || position === 'absolute') return [];
    return [{ fact, order: Number(order) || 0, width: fact.getBoundingClientRect().width }];
  });

  let filled = 0;
  // Sorting keeps the place of those with the same order.
  const wanted = drawn.toSorted((one, other) => one.order - other.order);
  return wanted.flatMap(({ fact, width }) => {
    const need = filled > 0 ? width + gap : width;
    if (filled > 0 && filled + need > room + 0.5) return [fact];
    filled += need;
    return [];
  });
}
