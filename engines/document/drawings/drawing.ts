import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Theme } from '../../office/theme.ts';
import type { DrawingRecord, PictureRecord, ShapeRecord } from '../records.ts';

/** Where a drawing stands and how large it is, in pixels. */
export type Frame = Omit<DrawingRecord, 'off' | 'rot' | 'geom' | 'line' | 'lw'>;

interface Picture extends Omit<PictureRecord, 'off'> {
  is: 'picture';
}

interface Shape extends Omit<ShapeRecord, 'off' | 'i' | 'blocks'> {
  is: 'shape';
  /** Holds the blocks of its text. */
  content: XmlElement | undefined;
}

export type Drawing = Picture | Shape;

export interface DrawingTools {
  theme: Theme;
  /** The part or address that an id stands for. */
  target: (id: string | undefined) => { name: string; external: boolean } | undefined;
}

export const PLAIN_SHAPE = {
  is: 'shape',
  kind: 'shape',
  rot: 0,
  geom: 'rect',
  line: '',
  lw: 0,
  fill: '',
  pad: [0, 0, 0, 0],
  va: 0,
  text: '',
  content: undefined,
} as const satisfies Partial<Shape>;
