export interface TemplatePiece {
  text: string;
  /** Which mark it is, counted from 0; nothing for what stands between them. */
  mark?: number;
}

/** A text with marks in double braces, piece by piece. */
export function piecesOf(template: string): TemplatePiece[] {
  let marks = 0;
  return template.split(/(\{\{[^{}]*\}\})/).flatMap((text): TemplatePiece[] => {
    if (text === '') return [];
    if (!/^\{\{[^{}]*\}\}$/.test(text)) return [{ text }];
    const mark = marks;
    marks += 1;
    return [{ text: text.slice(2, -2).trim(), mark }];
  });
}

export const marksIn = (template: string): string[] =>
  piecesOf(template).flatMap(({ text, mark }) => (mark === undefined ? [] : text));
