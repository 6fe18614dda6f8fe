/**
 * What `CrdtEditor` answers as JSON. Offsets are bytes of UTF-8 in the text of a paragraph unless said otherwise.
 * Indents, tabs, spacing and everything about tables are twips, 15 to the pixel; pages and drawings are pixels.
 * Colours are six hexadecimal digits; an empty text is none.
 */

export interface RunRecord {
  t: string;
  b?: boolean;
  i?: boolean;
  u?: boolean;
  s?: boolean;
  ds?: boolean;
  /** 1 above the line, 2 below. */
  va?: 0 | 1 | 2;
  /** Half-points; 0 leaves it to the page. */
  sz?: number;
  c?: string;
  /** The name of a marker, such as "yellow", or "#" and a colour. */
  hl?: string;
  ff?: string;
  /** An address, or "#" and the name of a bookmark (`bookmarkJson`). */
  href?: string;
  /** An equation: it keeps its look, and letters beside it do not take it. */
  eq?: boolean;
}

export type Alignment = 'left' | 'center' | 'right' | 'justify';

export interface TabRecord {
  a: 'left' | 'center' | 'right' | 'decimal';
  l: string;
  /** From the margin, whatever the indents are. */
  p: number;
  /** Set for tabs that know no scale: 0.5 and 1 are the middle and the end of the line, in place of `p`. */
  of?: number;
}

/** How the lines of a paragraph stand: `line` times their natural height, or what one of the others says. */
export interface LineRecord {
  line: number;
  /** Twips from line to line, whatever they hold. */
  lineExact?: number;
  lineLeast?: number;
}

export interface ParagraphRecord extends LineRecord {
  /** "Heading1", "ListParagraph" for what all office programs have, in any language; else the style's own name. */
  style: string;
  tabs: TabRecord[];
  /** From one usual tab to the next. */
  tabStep: number;
  indL: number;
  indR: number;
  indF: number;
  before: number;
  after: number;
  /** No space between paragraphs of the same style. */
  ctxSp: boolean;
  /** A page break stands before all text. */
  pageBreak: boolean;
  /** A column break does. */
  columnBreak: boolean;
  breakBefore: boolean;
  /** It stands on the page where the next block begins, as headings do. */
  keepNext: boolean;
  /** A break stands behind all text: the next block begins a page, or a column. */
  breakAfter: '' | 'page' | 'column';
  /** Page breaks between letters. */
  breaks: number[];
  shd: string;
  /** The sides with a line: t, b, l, r. Between paragraphs that share a frame there is none. */
  bdr: string;
  /** Its lines run from right to left. */
  rtl: boolean;
  /** Nothing of it is shown, not even an empty line. */
  hidden: boolean;
  /** It stands in a frame of its own beside the text, as page numbers do: where, and how wide (0 for as wide as needed). */
  frame?: { x: 'left' | 'center' | 'right'; w: number };
}

export interface ListRecord {
  /** 5 for bullets, 0 for numbers of any kind. */
  fmt: number;
  lvl: number;
  /** What stands before the text: "2.1", "•". */
  glyph: string;
  mark: RunRecord;
  /** Where the marker stands at the first line's beginning. */
  al: Alignment;
  /** What parts it from the text. */
  gap: 'tab' | 'space' | '';
}

/** Where a floating thing stands: an alignment within what it is measured from, or a distance. */
export interface PlaceRecord {
  /** "margin", "column", "page", "character", "leftMargin", … */
  hRel: string;
  hAlign: string;
  x: number;
  /** "paragraph", "line", "page", "margin", "topMargin", … */
  vRel: string;
  vAlign: string;
  y: number;
  /** Its own place in a group of that size, which is placed as a whole. */
  group?: { x: number; y: number; w: number; h: number };
}

export interface DrawingRecord extends Partial<PlaceRecord> {
  w: number;
  h: number;
  off: number;
  /** "front" and "behind" the text are the two that float. */
  float: 'inline' | 'front' | 'behind';
  wrap: 'square' | 'tight' | 'through' | 'topbottom' | 'none';
  wrapText: 'bothSides' | 'left' | 'right' | 'largest';
  /** Degrees, clockwise. */
  rot: number;
  /** "rect", "ellipse", "roundRect", "line", … */
  geom: string;
  line: string;
  lw: number;
  /** Its description for those who do not see it. */
  alt: string;
  href?: string;
}

export interface PictureRecord extends DrawingRecord {
  /** The name of its part, as `pictures` gives it; empty when it is not in the file. */
  media: string;
  /** How much of each side is cut off, as a share of the picture: left, top, right, bottom. */
  crop?: [number, number, number, number];
}

export interface ShapeRecord extends DrawingRecord {
  i: number;
  /** What no page shows keeps its room, with a label. */
  kind: 'shape' | 'chart' | 'diagram' | 'object';
  fill: string;
  /** How many blocks its text has; read them with `setShapeScope`. */
  blocks: number;
  /** The room around its text: left, top, right, bottom. */
  pad: [number, number, number, number];
  /** Where the text stands: 1 centre, 2 bottom, else top. */
  va: number;
  /** Words without a paragraph: those of a watermark. */
  text: string;
}

export interface FormFieldRecord {
  key: string;
  name: string;
  kind: 'text' | 'date' | 'dropdown' | 'combo' | 'checkbox' | 'rich';
  placeholder: boolean;
  readOnly: boolean;
  /** Counted in characters. */
  from: number;
  to: number;
  /** What people choose from. */
  items?: string[];
}

export interface FieldRecord {
  kind: string;
  instr: string;
  block: number;
  ord: number;
}

/** Footnotes, then endnotes. */
export interface NoteRecord {
  id: string;
  number: number;
  block: number;
  off: number;
  text: string;
  /** In a table: its cell, where `off` counts. */
  row?: number;
  col?: number;
}

export interface RevisionRecord {
  lo: number;
  hi: number;
  kind: 'ins' | 'del';
  author: string;
  date: string;
  id: string;
}

/** One that people accept or reject as a whole. */
export interface ListedRevision {
  /** Holds until something changes before it. */
  id: string;
  kind: 'ins' | 'del';
  author: string;
  date: string;
  /** Empty for a picture, or for the end of a paragraph. */
  text: string;
  block: number;
  /** In bytes, in a table those of its cell. */
  lo: number;
  hi: number;
  row?: number;
  col?: number;
}

export interface HeadingRecord {
  block: number;
  text: string;
  level: number;
}

export interface BookmarkRecord {
  block: number;
  off: number;
}

export interface BorderRecord {
  c: string;
  /** Pixels. */
  w: number;
}

export interface CellRecord {
  r: number;
  ci: number;
  /** Rows and columns that it covers. */
  rs: number;
  cs: number;
  shd: string;
  /** 1 centre, 2 bottom, else top. */
  va: number;
  /** Left, top, right, bottom. */
  pad: [number, number, number, number];
  /** Top, right, bottom, left. */
  bdr: (BorderRecord | null)[];
  /** Degrees that its text is turned by. */
  turn: number;
}

export interface TableRecord {
  cells: CellRecord[];
  /** The width of each column; the page scales them to `share` of its own width where that is set. */
  cols: number[];
  share?: number;
  al: Alignment;
  indL: number;
  /** Its columns are counted from the right. */
  rtl: boolean;
  /** The height of each row: at least that, or exactly. `head` comes again on each page. */
  rows: { h: number; exact: boolean; head: boolean }[];
}

export interface CellParagraphRecord extends LineRecord {
  /** Its number among the blocks of the cell (`setCellScope`); those left out are tables within the cell. */
  block: number;
  indL: number;
  indR: number;
  indF: number;
  before: number;
  after: number;
  ctxSp: boolean;
  style: string;
  al: Alignment;
  /** -1 outside of lists, as `fmt`. */
  lvl: number;
  fmt: number;
  glyph: string;
  runs: RunRecord[];
}

/** 0 for usual pages, 1 for the first of a section, 2 for even ones. */
export type Variant = 0 | 1 | 2;

export interface SectionRecord {
  /** Its first block. */
  from: number;
  type: 'nextPage' | 'continuous' | 'evenPage' | 'oddPage' | 'nextColumn';
  w: number;
  h: number;
  mt: number;
  mb: number;
  ml: number;
  mr: number;
  /** The upper and lower margins of its first page, where they differ. */
  first?: { mt: number; mb: number };
  hy: number;
  fy: number;
  titlePg: boolean;
  /** By variant, for `setZoneScope`; -1 for none. */
  headers: [number, number, number];
  footers: [number, number, number];
  cols: number;
  colGap: number;
  colLine: boolean;
  /** The number of its first page, where the count begins anew. */
  start?: number;
  /** How page numbers are written: "decimal", "lowerRoman", … */
  fmt: string;
  /** Lines are numbered: each how many, and whether every page begins with 1. */
  lines?: { every: number; pages: boolean };
  /** The line around its pages. */
  bdr?: BorderRecord;
  /** Pages end with their text, as on a screen; `h` is the most that one may have. */
  fits?: true;
}

export interface CommentReply {
  author: string;
  date: string;
  text: string;
  /** The name that our own program gave it when it wrote the file; others write none. */
  storedId?: string;
}

export interface CommentRecord extends CommentReply {
  id: number;
  resolved: boolean;
  replies: CommentReply[];
}

/** From one place to another, in bytes. */
export interface SpanRecord {
  startBlock: number;
  lo: number;
  endBlock: number;
  hi: number;
  /** It lies in this cell of its block: bytes are those of the text there. */
  cell?: CellName;
}

export interface CellName {
  row: number;
  col: number;
}

export interface CommentAnchorRecord extends SpanRecord {
  id: number;
}
