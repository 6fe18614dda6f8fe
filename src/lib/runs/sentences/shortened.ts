import { cutText } from './cutText.ts';

/** The text itself, or as much of it as fits with "…" at its end. */
export function shortened(text: string, longest: number): string {
  return text.length > longest ? `${cutText(text, longest - 1)}…` : text;
}
