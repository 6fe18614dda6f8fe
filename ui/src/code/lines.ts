/** The lines of a text; the line feed at its end begins no further one. */
export function linesOf(text: string): string[] {
  if (text === '') return [];
  const lines = text.split('\n');
  if (lines.at(-1) === '') lines.pop();
  return lines;
}

/** No line that somebody wrote by hand is longer. */
const LONGEST = 200;

/** The first lines of a text, and how many are left out; a very long line counts as several. */
export function firstLines(text: string, most: number): { shown: string; hidden: number } {
  const shown: string[] = [];
  let left = most;
  let hidden = 0;
  for (const line of linesOf(text)) {
    const counts = Math.max(1, Math.ceil(line.length / LONGEST));
    if (left > 0) shown.push(line.slice(0, left * LONGEST));
    hidden += Math.max(0, counts - left);
    left = Math.max(0, left - counts);
  }
  return { shown: hidden > 0 ? shown.join('\n') : text, hidden };
}

/** The lines of a text as `CodeView` takes them. */
export function linesOfText(text: string): string[] {
  return escapeCodeText(evenBreaks(text)).split('\n');
}

/**
 * The lines of highlighted markup. A span that goes on over a line break is closed at the end of the line and opened
 * again on the next, so that each line stands alone.
 */
export function linesOfMarkup(markup: string): string[] {
  const lines: string[] = [];
  const open: string[] = [];
  let line = '';
  for (const [piece] of evenBreaks(markup).matchAll(PIECES)) {
    if (piece === '\n') {
      lines.push(line + '</span>'.repeat(open.length));
      line = open.join('');
      continue;
    }
    if (piece === '</span>') open.pop();
    else if (piece.startsWith('<span')) open.push(piece);
    line += piece;
  }
  return [...lines, line];
}

/** Outside of attributes, nothing else can be taken for markup. */
export function escapeCodeText(text: string): string {
  return text.replace(/[&<>]/g, (sign) => ESCAPES[sign] ?? sign);
}

/** Spans of the highlighter are all the markup that a line may bring; whatever else looks like it is text. */
export function onlySpans(line: string): string {
  return line.replace(NO_SPAN, '&lt;');
}

const ESCAPES: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };
const PIECES = /<span\b[^<>\n]*>|<\/span>|\n|[^<\n]+|</g;
const NO_SPAN = /<(?!\/span>|span(?: class="[\w -]*")?>)/g;

const evenBreaks = (text: string) => text.replace(/\r\n?/g, '\n');
