import { expect, it } from 'vitest';
import { moved, newFrame, outline, sized } from './marks.ts';

it('keeps a frame on its picture, and large enough to take hold of', () => {
  const frame = newFrame('red');
  expect(outline(moved(frame, 9, 9), 100, 200)).toBe(
    'M70.0 140.0 L100.0 140.0 L100.0 200.0 L70.0 200.0 Z',
  );
  expect(moved(frame, -9, -9)).toMatchObject({ x: 0, y: 0, width: frame.width });
  const { x, y, width, height } = sized(frame, 9, -9);
  expect(x + width).toBe(1);
  expect(y).toBe(frame.y);
  expect(height).toBeGreaterThan(0);
});
