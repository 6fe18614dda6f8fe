/** Ctrl or ⌘ with K, even while typing; with `slash`, the "/" key where it writes nothing. */
export function opensPalette(event: KeyboardEvent, slash: boolean): boolean {
  if (event.defaultPrevented || event.altKey) return false;
  if (event.ctrlKey || event.metaKey) return event.key.toLowerCase() === 'k';
  return slash && event.key === '/' && !writes(event.composedPath()[0]);
}

function writes(target: EventTarget | undefined): boolean {
  return (
    target instanceof HTMLElement &&
    (target.isContentEditable || target.matches('input, textarea, select'))
  );
}
