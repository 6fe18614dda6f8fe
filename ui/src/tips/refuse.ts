/** Takes the click of an act that is not available and puts the focus there, which on a phone shows the reason. */
export function refuse(event: MouseEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus();
}
