import type { TextShape, TextSpan } from '../scene/shapes.ts';

/** Stands for a picture in a text; its run says which one. */
export const PICTURE_SIGN = '\ufffc';

/** Of the letters in whose place pictures stand: only the room behind them counts. */
export const NO_SIZE = 0.01;

/** A picture among the letters of a text, on whose line it stands. Its size is that of the drawing. */
export interface TextPicture {
  href: string;
  w: number;
  h: number;
}

/** What letters with this look show, if that is a picture. */
export function pictureOf(letters: string, look: Partial<TextSpan>): TextPicture | undefined {
  const { embed: href, embedWidth: w = 0, embedHeight: h = 0 } = look;
  const isPicture = letters !== '' && !letters.replaceAll(PICTURE_SIGN, '');
  return href !== undefined && isPicture && w > 0 && h > 0 ? { href, w, h } : undefined;
}

export const hasPictures = ({ text, spans = [] }: Pick<TextShape, 'text' | 'spans'>) =>
  text.includes(PICTURE_SIGN) && spans.some(({ embed }) => embed !== undefined);
