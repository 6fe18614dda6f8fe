/** Browsers skip control characters in addresses, so a check must not be misled by them. */
export function withoutControls(text: string): string {
  return text.replace(/\p{Cc}/gu, '');
}
