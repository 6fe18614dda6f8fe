/** The words of a block of code. */
export interface CodeLabels {
  copy: string;
  copied: string;
  /** Unfolds the rest of so many lines; without it the rest stays away. */
  more?: ((lines: number) => string) | undefined;
  /** Folds it back. */
  less?: string | undefined;
}
