import type { Box, Point } from '@dovrane/engines/graphics/scene/shapes.ts';

/** In pixels of the screen, at every zoom. */
export const HANDLE = 9;
export const KNOB_DISTANCE = 24;
/** What a finger meets around a handle. */
export const REACH = 22;

export const DIRECTIONS = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'] as const;
export type Direction = (typeof DIRECTIONS)[number];

export const handlePoint = (direction: string, { x, y, w, h }: Box): Point => ({
  x: x + (direction.includes('w') ? 0 : direction.includes('e') ? w : w / 2),
  y: y + (direction.includes('n') ? 0 : direction.includes('s') ? h : h / 2),
});

const CURSORS = ['ns-resize', 'nesw-resize', 'ew-resize', 'nwse-resize'];

/** Of a turned shape the nearest of the four that there are. */
export function resizeCursor(direction: string, rotation: number): string {
  const at = ['n', 'ne', 'e', 'se', 's', 'sw', 'w', 'nw'].indexOf(direction);
  return CURSORS[(((at + Math.round(rotation / 45)) % 4) + 4) % 4] ?? 'default';
}
