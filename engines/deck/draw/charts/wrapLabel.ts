import type { MeasureLabel } from './chartMarks.ts';

/** A label in at most so many lines; what doesn't fit ends with an ellipsis. */
export function wrapLabel(
  text: string,
  width: number,
  most: number,
  size: number,
  measure: MeasureLabel,
): string[] {
  const lines: string[] = [];
  for (const word of text.split(/\s+/).filter(Boolean)) {
    const longer = `${lines.at(-1) ?? ''} ${word}`.trim();
    if (lines.length > 0 && (lines.length === most || measure(longer, size) <= width)) {
      lines.splice(-1, 1, longer);
    } else lines.push(word);
  }
  return lines.map((line) => shortened(line, width, size, measure));
}

function shortened(text: string, width: number, size: number, measure: MeasureLabel): string {
  if (measure(text, size) <= width) return text;
  const letters = [...text];
  while (letters.length > 1 && measure(`${letters.join('')}…`, size) > width) letters.pop();
  return `${letters.join('').trimEnd()}…`;
}
