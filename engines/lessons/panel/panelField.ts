/** A value to choose, and by which key texts name it. */
export interface PanelChoice {
  value: string;
  label: string;
}

interface Shown {
  /** The member of the block that it changes. */
  key: string;
  /** By these keys, texts name it and say what it is for. */
  label: string;
  hint?: string;
  /** It makes a difference only while the block has one of these looks, or one of these values in another member. */
  only?: Readonly<Record<string, readonly string[]>>;
}

/** Something that can be chosen for a block besides what is written in it. */
export type PanelField = Shown &
  (
    | { input: 'line'; offered?: readonly string[] }
    | { input: 'lines' | 'flag' | 'icon' | 'picture' | 'quotes' }
    /** What people read is stored `times` as large: seconds as milliseconds. */
    | { input: 'number'; times?: number; max?: number }
    /** The first is the usual one. */
    | { input: 'choice'; choices: readonly PanelChoice[] }
  );
