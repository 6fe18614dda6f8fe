/** A comment as a file holds it. */
export interface WorkbookComment {
  id?: string;
  /** The comment that it answers. */
  parentId?: string;
  /** The name of the sheet. */
  sheet: string;
  ref: string;
  author: string;
  /** An ISO date-time. */
  date?: string;
  text: string;
  resolved: boolean;
}

/** What is written on a cell; a file takes one for each. */
export interface CellNote {
  sheet: string;
  ref: string;
  author: string;
  text: string;
}
