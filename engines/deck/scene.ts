import type { LayerInFile } from './read/learningLayer.ts';

/**
 * One slide as it is drawn: plain records, which the player, the editor and the service share. Whoever reads a file
 * writes them, whoever draws reads them.
 *
 * Places and sizes are EMU (914,400 to the inch), angles 60,000ths of a degree, shares 100,000ths, font sizes
 * hundredths of a point. Colours of shapes are three numbers, those of runs, bullets and charts six digits without "#".
 * A flag is on when it is 1.
 */
export interface SlideScene {
  /** The slide's own shapes, in the order in which they are drawn. Groups are resolved into places on the slide. */
  shapes: SceneShape[];
  /** What master and layout draw: below the shapes, and out of reach of steps, links, hiding and run numbers. */
  backdrop?: SceneShape[];
  bg?: Colour;
  bggrad?: GradientFill;
  bgpat?: PatternFill;
  /** The name of a picture. */
  bgimg?: string;
  trans?: { kind: string; dir?: string };
  /** Ids of shapes, tables or groups that are not drawn. */
  hidden_ids?: number[];
  anims?: AnimationStep[];
  /** The slide is passed over; links still reach it. */
  hidden?: 1;
}

export type Colour = [red: number, green: number, blue: number];
export type Flag = 0 | 1;

export interface Place {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Without `x`, `y`, `w` and `h` its text flows below that of the shape before. */
export interface SceneShape extends Partial<Place> {
  /** 0 for the cells of a table. */
  id: number;
  name?: string;
  /** What a screen reader says of it. */
  alt?: string;
  rot?: number;
  fliph?: Flag;
  flipv?: Flag;
  /** Nobody moves or resizes it by hand. */
  locked?: Flag;
  /** The name of a preset form. */
  geom?: string;
  adj?: (number | null)[];
  paths?: CustomPath[];
  /** Ids of the groups around it, the innermost last. */
  groups?: number[];
  cell?: TableCell;

  fill?: Colour;
  /** How much of the fill is seen; 100,000 when absent. */
  fa?: number;
  grad?: GradientFill;
  pat?: PatternFill;
  imgfill?: PictureFill;
  tilefill?: TileFill;
  line?: Outline;
  fx?: ShapeShadow[];

  /** The name of a picture, which the shape shows in place of text. */
  img?: string;
  crop?: { l: number; t: number; r: number; b: number };
  fit?: 'cover' | 'contain';
  /** How much of the picture is seen. */
  ia?: number;
  recolour?: Recolouring[];

  /** A film or a sound, shown by a badge until it plays. */
  media?: { kind: 'audio' | 'video'; file: string };
  chart?: SceneChart;
  /** What somebody drew on the chart; its places count from the chart's corner. */
  drawn?: SceneShape[];
  /** The name of an object that cannot be shown. */
  unsupported?: string;
  link?: SceneLink;

  /** What may be written or put here: an empty place of the layout. One for a picture has no text. */
  awaits?: 'title' | 'text' | 'picture' | 'question';
  /** Every paragraph has a run: an empty one holds a run without text, of the size that typed text gets. */
  paras?: SceneRun[][];
  /** These lists have one entry a paragraph. */
  pa?: ParagraphAlignment[];
  /** 1 for those that run from right to left; absent when none does. */
  rtl?: Flag[];
  lk?: ListKind[];
  /** Above 0 a share of the line's height, below 0 points times 100, as the file gives them. */
  lsp?: number[];
  /** Room before and after, in hundredths of a point; a share of the font size is resolved already. */
  spb?: number[];
  spa?: number[];
  ml?: number[];
  /** Below 0 the first line hangs out. */
  ind?: number[];
  /** The letters before the paragraph, a running number included; "" for none. */
  bul?: string[];
  bulc?: string[];
  /** Insets left, top, right and bottom. */
  ins?: [number, number, number, number];
  anchor?: 'top' | 'middle' | 'bottom';
  /** 0 when lines do not end at the shape's edge. */
  wrap?: Flag;
  /** The shape was made as large as its text; where letters run wider here, they are made to fit. */
  spfit?: Flag;
  /** How large its text is drawn: 100,000 when it is to fit its shape and nobody has measured it yet. */
  fscale?: number;
  lnred?: number;
  /** Text that stands on end: how far it is turned within the shape. */
  vert?: 90 | 270;
}

/** Left, centred, right, justified. */
export type ParagraphAlignment = 0 | 1 | 2 | 3;
/** None, a bullet, a number. */
export type ListKind = 0 | 1 | 2;

/** Neighbouring runs of one look and link are one run; a field such as the slide's number is a run of its own. */
export interface SceneRun {
  /** A line break within the paragraph is U+000B. */
  t: string;
  sz?: number;
  /** Room between letters, as `sz`. */
  sp?: number;
  /** The weight of the font, 100 to 900. */
  w?: number;
  b?: Flag;
  i?: Flag;
  u?: Flag;
  s?: Flag;
  ds?: Flag;
  c?: string;
  hl?: string;
  f?: string;
  lang?: string;
  /** Raised above 0, lowered below, as a share of its size. */
  base?: number;
  fx?: ShapeShadow[];
  ca?: number;
  link?: SceneLink;
}

export type SceneLink =
  | { url: string }
  /** The key of a slide. */
  | { goto: string }
  | { jump: 'next' | 'previous' | 'first' | 'last' | 'lastViewed' };

/** A table is one shape a cell, so that whoever draws knows nothing of tables. */
export interface TableCell {
  /** The id of the table, by which steps and links name it. */
  table: number;
  row: number;
  column: number;
  rows: number;
  columns: number;
  /** Its edges, where they are drawn. */
  edges?: { l?: Outline; t?: Outline; r?: Outline; b?: Outline };
}

export interface Outline {
  c?: Colour;
  a?: number;
  w?: number;
  /** 0 to 10 in the order of the presets' names, -1 for solid. */
  dash?: number;
  head?: LineEnd;
  tail?: LineEnd;
}
export type LineEnd = 'triangle' | 'stealth' | 'diamond' | 'oval' | 'arrow';

/** A glow ("gl") or a shadow. */
export interface ShapeShadow {
  t: 'gl' | 'sh';
  c: Colour;
  a?: number;
  rad?: number;
  blur?: number;
  dist?: number;
  dir?: number;
}

export interface GradientFill {
  /** From a point outwards; else along a line. */
  pt?: boolean;
  pc?: [number, number];
  a?: number;
  s: ([number, number, number, number] | [number, number, number, number, number])[];
}

export interface PatternFill {
  fg: Colour;
  bg?: Colour;
  /** Eight rows of eight, as sixteen hexadecimal digits. */
  bits: string;
  s?: number;
  cv?: number;
}

export interface PictureFill {
  img: string;
  a?: number;
  recolour?: Recolouring[];
  crop?: SceneShape['crop'];
  /** Only the ground of a slide keeps the proportions of its picture. */
  fit?: SceneShape['fit'];
}

export interface TileFill extends PictureFill {
  /** Scales and offset of the first tile. */
  sx?: number;
  sy?: number;
  tx?: number;
  ty?: number;
}

export type Recolouring =
  | { k: 'gray' }
  | { k: 'duo'; c: [Colour, Colour] }
  | { k: 'bi'; t: number }
  | { k: 'chg'; from: Colour; to: Colour; ua?: Flag; ta?: number };

export interface CustomPath {
  w: number;
  h: number;
  /** 0 leaves the outline out. */
  st?: Flag;
  /** 0 leaves the filling out. */
  fl?: Flag;
  /** Move [0, x, y], line [1, …], cubic [2, …], quadratic [3, …]; anything else closes. */
  c: number[][];
}

export interface SceneChart {
  kind: 'bar' | 'pie' | 'doughnut' | 'line' | 'scatter' | 'radar' | 'area';
  /** 1 for bars that lie. */
  dir?: Flag;
  /** Series stand on one another: with their sum, or with their shares of it. */
  stack?: 'sum' | 'share';
  /** `xs` are the places of the values across, where these are not evenly apart; they are joined by lines or not. */
  series: { name: string; vals: number[]; c?: string; xs?: number[]; joined?: Flag }[];
  cats: string[];
  /** Of the slices of a pie or doughnut, one a category. */
  colours?: string[];
  /** Of its letters, where they are light; else they are dark. */
  ink?: string;
  /** What shows through a ring, where that is not white. */
  ground?: string;
  /** Its values are shares, and written as percent. */
  percent?: Flag;
  /** Where its plot stands, in shares of the chart, and the value at its top: so that what was drawn on it fits. */
  plot?: Place;
  top?: number;
  /** 0 when nothing says what its colours mean. */
  legend?: Flag;
  title?: string;
}

export interface AnimationStep {
  /** The shape that it moves; "<shape>:<paragraph>" for text that comes paragraph by paragraph. */
  spid: number | string;
  id: number;
  /** 0 enters, 1 leaves, anything else draws attention. */
  cls: number;
  sub?: number;
  d?: number;
  dur?: number;
  /** 1 after the one before, 2 with it, anything else with a click. */
  trig?: number;
}

/** What whoever plays or edits a deck reads of its file. */
export interface ReadDeck {
  /** Width and height of its slides. */
  size: [number, number];
  slides: ReadSlide[];
  /** By the names that scenes use. */
  media: Map<string, Uint8Array>;
  /** The font families that its text asks for. */
  fonts: string[];
  /** Which slides could not be read; the others are there. */
  unreadable: number[];
  /** What its slides ask, and what follows from the answers. */
  learning: LayerInFile;
}

export interface ReadSlide {
  /** Names it in links, and stays when others move. */
  key: string;
  name: string;
  notes: string;
  scene: SlideScene;
}
