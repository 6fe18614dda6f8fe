/**
 * Takes what is typed while the surface with its field is still fetched. Ends with what was typed, and the focus where it
 * was. A field does it rather than key events: accents, corrections and pasted words go into it as into any other.
 */
export function catchTyping(label: string): () => string {
  const before = document.activeElement;
  const field = document.createElement('input');
  field.className = 'sr-only top-0';
  // Elsewhere, the page would be scrolled to it with the first letter.
  field.style.position = 'fixed';
  field.ariaLabel = label;
  field.autocomplete = 'off';
  document.body.append(field);
  field.focus({ preventScroll: true });
  return () => {
    const isIn = document.activeElement === field;
    field.remove();
    if (isIn && before instanceof HTMLElement) before.focus({ preventScroll: true });
    return field.value;
  };
}
