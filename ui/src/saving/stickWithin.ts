/** How many bars of unsaved changes stick within an element. */
const bars = new WeakMap<Element, number>();

/** Attaches to a bar that sticks: marks all that it stands in, so that nothing there cuts it off or hides under it. */
export function stickWithin(bar: Element): () => void {
  const ancestors: Element[] = [];
  for (let above = bar.parentElement; above; above = above.parentElement) ancestors.push(above);
  for (const ancestor of ancestors) count(ancestor, 1);
  return () => {
    for (const ancestor of ancestors) count(ancestor, -1);
  };
}

function count(ancestor: Element, change: 1 | -1) {
  const sticking = (bars.get(ancestor) ?? 0) + change;
  bars.set(ancestor, sticking);
  ancestor.toggleAttribute('data-sticky-scroll', sticking > 0);
}
