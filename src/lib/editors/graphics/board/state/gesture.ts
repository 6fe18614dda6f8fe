import type { PathAnchor, Subpath } from '@dovrane/engines/graphics/paths/path.ts';
import type { Box, DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';

export const TOOLS = [
  'select',
  'hand',
  'pen',
  'bezier',
  'rect',
  'ellipse',
  'line',
  'arrow',
  'text',
  'eraser',
] as const;
export type Tool = (typeof TOOLS)[number];

/** After one shape these make room for “select”, unless somebody keeps them. */
const FOR_ONE: readonly Tool[] = ['rect', 'ellipse', 'line', 'arrow'];
export const isForOne = (tool: Tool): boolean => FOR_ONE.includes(tool);

/** What a pointer that is down does. At most one goes on. */
export type Gesture =
  | { type: 'board'; press: Point; rect: Box }
  | { type: 'pan'; startPan: Point; startVB: Point }
  | { type: 'guide'; id: string; axis: string }
  | { type: 'crop'; dir: string; startBox: Box }
  | NodeDrag
  | { type: 'erase'; id: string }
  | { type: 'rotate'; origShape: DvgShape; center: Point; origRotation: number; startAngle: number }
  | { type: 'resize'; origShape: DvgShape; dir: string; origBox: Box }
  | { type: 'marquee'; press: Point; rect: Box; inPath: boolean }
  | MoveDrag
  | { type: 'draw'; shape: DvgShape; press: Point };

export interface NodeDrag {
  type: 'node';
  kind: 'anchor' | 'cout' | 'cin';
  si: number;
  ai: number;
  /** Where the pointer was pressed, and the nodes as they were then. */
  lp0: Point;
  leadKey: string;
  snap: ReadonlyMap<string, PathAnchor>;
}

export interface MoveDrag {
  type: 'move';
  start: Point;
  baseBox: Box;
  bases: ReadonlyMap<string, DvgShape>;
  moved: boolean;
  snapTargets: readonly Box[];
  staticGXs: readonly number[];
  staticGYs: readonly number[];
  staticTargets: readonly Box[];
}

/** A text that is being written; with `editId` one that stands there already. */
export interface PendingText {
  x: number;
  y: number;
  value: string;
  editId?: string;
  fontSize: number;
  lineHeight: number;
  color: string;
  fontFamily: string;
  bold: boolean;
  italic: boolean;
  letterSpacing: number;
}

export interface BezierInProgress {
  anchors: readonly PathAnchor[];
  cursor: Point | null;
  /** The anchor whose handles are being pulled; -1 for none. */
  pulled: number;
}

/** The nodes of a path, in the drawing's units and before its turn. */
export interface PathEdit {
  id: string;
  subs: readonly Subpath[];
  deg: number;
  center: Point;
  /** Keys of `nodeKey`. */
  nodes: ReadonlySet<string>;
  /** Where a click would add an anchor. */
  hover: Point | null;
}

export const nodeKey = (si: number, ai: number) => `${si}:${ai}`;

export interface CropEdit {
  id: string;
  box: Box;
  imgBox: Box;
  deg: number;
  center: Point;
  href: string;
}
