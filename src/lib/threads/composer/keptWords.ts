const PREFIX = 'dovrane.unsent.';

/**
 * Keeps words in this tab until the service has them, for a page that is left while it cannot be
 * reached. The empty text forgets them.
 */
export function keepWords(key: string, text: string): void {
  try {
    if (text === '') sessionStorage.removeItem(PREFIX + key);
    else sessionStorage.setItem(PREFIX + key, text);
  } catch {
    // Without storage, or room in it, the draft still goes to the service as ever.
  }
}

export function keptWords(key: string): string {
  try {
    return sessionStorage.getItem(PREFIX + key) ?? '';
  } catch {
    return '';
  }
}
