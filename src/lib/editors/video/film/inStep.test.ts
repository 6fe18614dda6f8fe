import { expect, test } from 'vitest';
import { inStep, type ClipWriter } from './inStep.ts';

test('no track runs ahead of another one, and both count', async () => {
  const written: string[] = [];
  const track = (name: string, step: number): ClipWriter =>
    async function* write({ sourceEnd }) {
      for (let at = step; at <= sourceEnd; at += step) {
        written.push(`${name} ${at}`);
        yield at;
      }
    };
  const clip = { id: 'a', sourceStart: 0, sourceEnd: 4, timelineStart: 0 };
  const told = await Array.fromAsync(inStep([track('pictures', 1), track('sound', 2)], clip));
  expect(written).toEqual([
    'pictures 1',
    'sound 2',
    'pictures 2',
    'pictures 3',
    'sound 4',
    'pictures 4',
  ]);
  expect(told.slice(0, 6)).toEqual([0.5, 1.5, 2, 2.5, 3.5, 4]);
});
