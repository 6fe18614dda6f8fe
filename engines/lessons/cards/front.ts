const GAP = /\{\{(\d+)\}\}/g;

export interface FrontPiece {
  text: string;
  /** Which gap it is, counted from 0; nothing for the text between them. */
  blank?: number;
}

/** The question of a card, cut where something is to be filled in. */
export function piecesOfFront(front: string): FrontPiece[] {
  return front.split(/(\{\{\d+\}\})/).flatMap((text): FrontPiece[] => {
    if (text === '') return [];
    const gap = /^\{\{(\d+)\}\}$/.exec(text)?.[1];
    return [gap === undefined ? { text } : { text: '', blank: Number(gap) - 1 }];
  });
}

/** As one reads it in lists and messages. */
export const plainFront = (front: string): string => front.replaceAll(GAP, '…');

/** Whether it names so many gaps, each once and in their order. */
export function hasGapsOf(front: string, blanks: number): boolean {
  const named = [...front.matchAll(GAP)].map(([, gap]) => Number(gap));
  return named.length === blanks && named.every((gap, at) => gap === at + 1);
}
