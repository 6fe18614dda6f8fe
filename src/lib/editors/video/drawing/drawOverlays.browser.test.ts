import { expect, test } from 'vitest';
import { newOverlay } from '../project/overlays.ts';
import type { OverlayKind, TextOverlay } from '../project/project.ts';
import { drawOverlays, setText } from './drawOverlays.ts';

const [WIDTH, HEIGHT] = [640, 360];
const words = { text: 'Title', question: '?', choices: ['A'], file: 'File', zone: 'Zone' };

const drawing = () => {
  const context = new OffscreenCanvas(WIDTH, HEIGHT).getContext('2d');
  if (!context) throw new Error('no canvas');
  return context;
};

const text = (text: string, more: Partial<TextOverlay> = {}): TextOverlay => ({
  id: 'text',
  kind: 'text',
  start: 0,
  end: 1,
  x: 0.1,
  y: 0.85,
  w: 0.8,
  h: 0.1,
  color: '#ffffff',
  background: '#0a0a0a',
  fontSize: 20,
  text,
  ...more,
});

test.each([
  ['a short one', 'Short', 1],
  [
    'a long subtitle',
    'what is said in a film is often longer than a picture is wide '.repeat(3),
    4,
  ],
  ['a word without an end', 'o'.repeat(200), 4],
  ['letters that need no spaces', '海は静かです。'.repeat(20), 3],
])('%s stays in the picture', (_, written, least) => {
  const { lines, box } = setText(drawing(), text(written), WIDTH, HEIGHT);
  expect(lines.length).toBeGreaterThanOrEqual(least);
  expect(lines.join('').replaceAll(' ', '')).toBe(written.replaceAll(' ', ''));
  expect(box.x + box.width).toBeLessThanOrEqual(WIDTH);
  expect(box.y).toBeGreaterThanOrEqual(0);
  expect(box.y + box.height).toBeLessThanOrEqual(HEIGHT);
});

test.each<[OverlayKind, boolean]>([
  ['text', true],
  ['zone', true],
  ['question', false],
  ['file', false],
])('of a film, a %s is a part: %s', (kind, isDrawn) => {
  const context = drawing();
  const painted = () => context.getImageData(0, 0, WIDTH, HEIGHT).data.some((part) => part > 0);
  const overlay = newOverlay(kind, 2, 0, words);
  drawOverlays(context, [overlay], 1.9, WIDTH, HEIGHT);
  drawOverlays(context, [overlay], 7.1, WIDTH, HEIGHT);
  expect(painted()).toBe(false);
  drawOverlays(context, [overlay], 7, WIDTH, HEIGHT);
  expect(painted()).toBe(isDrawn);
});
