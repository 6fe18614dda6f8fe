/** In pieces: a call takes only so many arguments. */
const SLICE = 32_768;

export function toBase64(bytes: Uint8Array): string {
  // Older browsers lack it, and hold the page up with large files.
  if (typeof bytes.toBase64 === 'function') return bytes.toBase64();
  let text = '';
  for (let at = 0; at < bytes.length; at += SLICE) {
    text += String.fromCharCode(...bytes.subarray(at, at + SLICE));
  }
  return btoa(text);
}

/** Throws when the text is no such. */
export const fromBase64 = (text: string): Uint8Array =>
  typeof Uint8Array.fromBase64 === 'function'
    ? Uint8Array.fromBase64(text)
    : Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
