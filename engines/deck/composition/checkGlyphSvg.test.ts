import { expect, it } from 'vitest';
import { checkGlyphSvg } from './checkGlyphSvg.ts';

const path = '<path d="M0 0h9"/>';

it.each<[isTaken: boolean, body: unknown]>([
  [true, path],
  [true, `<G fill='none'><title>A bee</title>${path}</g> words`],
  [true, '<circle r="4" aria-hidden />'],
  [false, ''],
  [false, null],
  [false, `${path}${' '.repeat(8192)}`],
  [false, `<!-- a -->${path}`],
  [false, `<?xml version="1.0"?>${path}`],
  [false, '<script>alert(1)</script>'],
  [false, '<path d="M0 0" onload="alert(1)"/>'],
  [false, '<path d="M0 0" style="fill:red"/>'],
  [false, '<path fill="URL(#a)"/>'],
  [false, '<path fill="&#117;rl(#a)"/>'],
  [false, '<path d="M0 0\u0001"/>'],
  [false, '<path d=M0/>'],
  [false, '<path d="M0 0/>'],
  [false, `<g>${path}`],
  [false, `<g>${path}</path></g>`],
  [false, `${path}</g>`],
  [false, `${path}<`],
])('says %s of %j', (isTaken, body) => {
  expect(checkGlyphSvg(body)).toBe(isTaken ? body : null);
});
