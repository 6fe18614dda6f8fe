/**
 * Moves the caret from a message that nobody has begun to the field of a secret that an agent asks for:
 * whoever pastes one now means that.
 */
export function moveToSecretField(): void {
  const { activeElement: message } = document;
  if (!(message instanceof HTMLTextAreaElement) || !message.matches('[data-message-field]')) return;
  const field = document.querySelector<HTMLElement>('[data-secret-request] [data-secret-value]');
  if (message.value === '') field?.focus({ preventScroll: true });
}
