/** A new presentation, as whoever writes one thinks of it. */
export interface NewDeck {
  title: string;
  /** Such as "de-CH"; programs check the spelling by it. */
  language: string;
  slides: readonly NewSlide[];
}

export interface NewSlide {
  /** The first one of a deck, the first one of a part, or any other. */
  kind: 'title' | 'section' | 'content';
  title: string;
  /** On title and section slides they stand below the title, without bullets. */
  points?: readonly NewPoint[];
  /** The points enter one by one. */
  steps?: boolean;
  /** Stands beside the points, or alone. */
  shows?: NewTable | NewChart | NewPicture;
  /** What only the speaker sees. */
  notes?: string;
}

export interface NewPoint {
  words: NewWords;
  /** 0 for main points, 1 for those below them. */
  level: number;
}

export type NewWords = readonly NewPiece[];

export interface NewPiece {
  text: string;
  bold?: true;
  italic?: true;
  /** An address, or "#3" for the third slide. One that leads nowhere is left out. */
  href?: string;
}

export interface NewTable {
  kind: 'table';
  /** The first one names the columns. */
  rows: readonly (readonly NewWords[])[];
}

export interface NewChart {
  kind: 'chart';
  form: 'columns' | 'bars' | 'line' | 'pie';
  categories: readonly string[];
  /** One value a category. */
  series: readonly { name: string; values: readonly number[] }[];
}

export interface NewPicture {
  kind: 'picture';
  bytes: Uint8Array;
  type: 'png' | 'jpeg';
  width: number;
  height: number;
  /** For whoever does not see it. */
  alt: string;
}
