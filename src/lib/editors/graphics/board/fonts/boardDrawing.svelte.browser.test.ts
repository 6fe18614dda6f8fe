import type { TextShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { expect, test, vi } from 'vitest';
import { BoardState } from '../state/boardState.svelte.ts';
import { boardDrawing } from './boardDrawing.ts';

test('a text wraps as soon as its font is there', async () => {
  const text: TextShape = {
    id: 'a',
    kind: 'text',
    text: 'one two three',
    fontSize: 20,
    fontFamily: 'Lora',
    wrapWidth: 90,
    x: 0,
    y: 0,
    fill: '#000',
    stroke: 'none',
    strokeWidth: 0,
  };
  const drawing = boardDrawing(new BoardState({ shapes: [text], guides: [], boards: [] }));
  const states: string[] = [];
  const stop = $effect.root(() => {
    $effect(() => {
      const { lines, state } = drawing.layout(text);
      states.push(`${state}: ${lines.join('|')}`);
    });
  });
  await vi.waitFor(() => expect(states.at(-1)).toBe('measured: one two |three'));
  expect(states[0]).toBe('pending: one two three');
  stop();
});
