/** How a stretch of text looks. Lengths are in pixels. */
export interface Style {
  size: number;
  family: string;
  bold: boolean;
  italic: boolean;
  /** Six hexadecimal digits. */
  colour: string;
  highlight: string;
  underline: boolean;
  strike: 0 | 1 | 2;
  /** Above or below the line. */
  raised: 0 | 1 | 2;
  /** Added behind each letter, and its marks. */
  spacing: number;
}

/** Text of one look, from where the one before ends. */
export interface Run {
  text: string;
  style: Style;
}
