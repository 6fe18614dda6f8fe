/** The lines of a text that say something, without the spaces around them. */
export function filledLines(text: string): string[] {
  return text.split('\n').flatMap((line) => line.trim() || []);
}
