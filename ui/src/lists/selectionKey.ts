/** What a key pressed in a list means for its selection; the keys of fields and popovers are their own. */
export function selectionKey(
  event: KeyboardEvent,
  active: boolean,
): 'toggle' | 'leave' | undefined {
  const { key, target, ctrlKey, metaKey, altKey } = event;
  if (ctrlKey || metaKey || altKey) return undefined;
  if (target instanceof HTMLElement && (isEditable(target) || target.closest('[popover]'))) {
    return undefined;
  }
  if (key === 'x' || key === 'X') return 'toggle';
  return key === 'Escape' && active ? 'leave' : undefined;
}

const isEditable = (element: HTMLElement) =>
  element.isContentEditable ||
  element.matches('textarea, select, input:not([type="checkbox"], [type="radio"])');
