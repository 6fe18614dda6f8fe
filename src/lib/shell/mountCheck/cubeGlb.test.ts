import { expect, it } from 'vitest';
import { buildCubeGlb } from './cubeGlb.ts';

it('writes a cube as a file whose parts are as long as it says', () => {
  const file = buildCubeGlb();
  const view = new DataView(file.buffer);
  const jsonLength = view.getUint32(12, true);
  expect(file.length).toBe(20 + jsonLength + 8 + 168);
  expect([view.getUint32(8, true), view.getUint32(20 + jsonLength, true)]).toEqual([
    file.length,
    168,
  ]);
  const model: unknown = JSON.parse(new TextDecoder().decode(file.subarray(20, 20 + jsonLength)));
  expect(model).toMatchObject({ buffers: [{ byteLength: 168 }] });
  expect(view.getFloat32(28 + jsonLength, true)).toBe(-1);
  expect(view.getUint16(file.length - 2, true)).toBe(2);
});
