/** Attaches to a field that takes the focus when it is drawn, with its whole text selected if wished. */
export function takesFocus(when: () => boolean, selects: () => boolean = () => false) {
  return (element: HTMLElement): void => {
    // A dialog that opens later looks for this mark.
    element.autofocus = when();
    if (!element.autofocus) return;
    element.focus();
    if (selects() && 'select' in element && typeof element.select === 'function') element.select();
  };
}
