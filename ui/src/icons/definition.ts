/** A glyph as plain data. The records of the standard solid collection have the same shape. */
export interface IconDefinition {
  readonly prefix: string;
  readonly iconName: string;
  /** Width, height, ligatures, code point, and the outline: one path text or several. */
  readonly icon: readonly [
    width: number,
    height: number,
    ligatures: readonly string[],
    codePoint: string,
    path: string | readonly string[],
  ];
}
