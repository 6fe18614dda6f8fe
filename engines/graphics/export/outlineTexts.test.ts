import { expect, it } from 'vitest';
import { drawnText } from '../draw/drawn.ts';
import { readDvgScene } from '../scene/readScene.ts';
import { drawBoard, framesOf } from './drawBoard.ts';
import { drawingInNode, lettersInNode } from './exportsInNode.ts';
import { outlineTexts } from './outlineTexts.ts';

function outlined(text: object): string {
  const shapes = [{ id: 'a', kind: 'text', x: 100, y: 100, fontSize: 40, ...text }];
  const read = readDvgScene(JSON.stringify({ shapes }));
  const [frame] = read.ok ? framesOf(read.scene) : [];
  if (!read.ok || !frame) throw new Error('No scene');
  const board = drawBoard(read.scene.shapes, frame, drawingInNode(read.scene.shapes));
  return drawnText(outlineTexts(board, lettersInNode));
}

/** How far to the left and to the right the outlines reach. */
function extent(drawn: string): [number, number] {
  const [, d = ''] = / d="([^"]*)"/.exec(drawn) ?? [];
  const xs = [...d.matchAll(/[MQ ](-?[\d.]+) -?[\d.]+/g)].map(([, x]) => Number(x));
  return [Math.min(...xs), Math.max(...xs)];
}

it('leaves only those letters as text that our fonts lack', () => {
  const drawn = outlined({ text: 'In 東京 now', fontFamily: 'Lora' });
  expect([...drawn.matchAll(/<text [^>]*>([^<]*)/g)].map(([, text]) => text)).toEqual(['東京']);
  expect(drawn.match(/<path /g)).toHaveLength(2);
});

it('sets a line at the side or in the middle of its box', () => {
  const line = { text: 'HH', wrapWidth: 400 };
  const [left, right] = extent(outlined(line));
  const width = right - left;
  const [middleLeft, middleRight] = extent(outlined({ ...line, align: 'center' }));
  expect((middleLeft + middleRight) / 2).toBeCloseTo(300, 0);
  expect(extent(outlined({ ...line, align: 'right' }))[1]).toBeCloseTo(500 - (left - 100), 0);
  expect(width).toBeGreaterThan(40);
});
