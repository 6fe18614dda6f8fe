/**
 * Attaches to a line of facts. While the line is a row that does not wrap, those that find no room are marked
 * `data-dropped`, the least wanted first: their CSS order says how much each is wanted.
 */
export function fitFacts(line: HTMLElement): (() => void) | undefined {
  if (typeof ResizeObserver === 'undefined') return undefined;
  // Its first report comes before the line is painted, and none while the line is out of view.
  const size = new ResizeObserver(() => fit(line));
  size.observe(line);
  const refit = () => {
    if (line.isConnected && line.checkVisibility({ contentVisibilityAuto: true })) fit(line);
  };
  void document.fonts.ready.then(refit);
  return () => size.disconnect();
}

function fit(line: HTMLElement) {
  const facts = [...line.children];
  for (const fact of facts) fact.removeAttribute('data-dropped');
  const style = getComputedStyle(line);
  if (!style.display.endsWith('flex') || !style.flexDirection.startsWith('row')) return;

  const gap = parseFloat(style.columnGap) || 0;
  const room = line.clientWidth - parseFloat(style.paddingLeft) - parseFloat(style.paddingRight);
  const drawn = facts.flatMap((fact) => {
    const { display, position, order } = getComputedStyle(fact);
    if (display === 'none' || position === 'absolute') return [];
    return [{ fact, order: Number(order) || 0, width: fact.getBoundingClientRect().width }];
  });

  let filled = 0;
  // Sorting keeps the place of those with the same order.
  for (const { fact, width } of drawn.toSorted((one, other) => one.order - other.order)) {
    const need = filled > 0 ? width + gap : width;
    if (filled === 0 || filled + need <= room + 0.5) filled += need;
    else fact.setAttribute('data-dropped', '');
  }
}
