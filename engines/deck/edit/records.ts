// What editors read of a deck beside its scenes.

export interface LayoutRecord {
  id: string;
  /** The name in the file; those that every deck offers have the id "std-…" and no name. */
  name: string;
  /** As `.pptx` files call it: "title", "twoObj". */
  type: string;
  /** How many places it has that slides fill. */
  phCount: number;
}

export interface SectionRecord {
  id: string;
  name: string;
  /** The keys of its slides. */
  slides: string[];
}

export interface DesignLook {
  /** Six digits each. */
  bg: string;
  ink: string;
  /** The colour of titles. */
  title: string;
  accents: string[];
  bodyFont: string;
  displayFont: string;
}

export interface DesignRecord extends Omit<DesignLook, 'title'> {
  id: string;
  /** The colour of its titles. */
  title: string;
  name: string;
}

export interface TableAbilities {
  mergeRight: boolean;
  mergeDown: boolean;
  split: boolean;
  deleteRow: boolean;
  deleteCol: boolean;
}
