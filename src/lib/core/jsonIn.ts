/** What a text holds as JSON; undefined for any other text, and for JSON that was cut off. */
export function jsonIn(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Whoever asks does not know beforehand whether it is JSON.
    return undefined;
  }
}
