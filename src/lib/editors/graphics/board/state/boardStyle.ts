import type { Gradient, Shadow } from '@dovrane/engines/graphics/scene/shapes.ts';

/** What new shapes look like. */
export interface BoardStyle {
  stroke: string;
  strokeWidth: number;
  fill: string;
  opacity: number;
  dash: string;
  strokeAlign: 'inside' | 'outside' | null;
  shadow: Shadow | null;
  gradient: Gradient | null;
  fontSize: number;
  fontFamily: string;
  bold: boolean;
  italic: boolean;
  letterSpacing: number;
}

export const FIRST_STYLE: BoardStyle = {
  stroke: '#1f2937',
  strokeWidth: 2,
  fill: 'none',
  opacity: 1,
  dash: 'solid',
  strokeAlign: null,
  shadow: null,
  gradient: null,
  fontSize: 32,
  fontFamily: 'Inter',
  bold: false,
  italic: false,
  letterSpacing: 0,
};
