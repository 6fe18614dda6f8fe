import type { Place } from '../../scene.ts';

export type Point = [x: number, y: number];

/** What a chart is made of, in drawing order. Texts stand in the middle of their height. */
export type ChartMark =
  | ({ is: 'box'; colour: string } & Place)
  | { is: 'line' | 'area'; points: Point[]; colour: string }
  | { is: 'dot'; x: number; y: number; radius: number; colour: string }
  | { is: 'slice'; x: number; y: number; radius: number; from: number; to: number; colour: string }
  | ChartLabel;

export interface ChartLabel {
  is: 'text';
  text: string;
  x: number;
  y: number;
  align: 'left' | 'center' | 'right';
  size: number;
  colour: string;
  strong?: true;
}

/** The width of a text at a size. */
export type MeasureLabel = (text: string, size: number) => number;
