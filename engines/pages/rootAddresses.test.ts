import { expect, test } from 'vitest';
import { rootedPage } from './rootAddresses.ts';

test.each([
  ['<img alt="a > b" src="/a.png">', '<img alt="a > b" src="/f/a.png">'],
  ['<link href=/a.css rel=stylesheet>', '<link href=/f/a.css rel=stylesheet>'],
  ['<img srcset="/a.png 1x, /b.png 2x">', '<img srcset="/f/a.png 1x, /f/b.png 2x">'],
  ['<p style="background: url(/a.png)">', '<p style="background: url(/f/a.png)">'],
  ['<style>p { background: url("/a.png") }</style>', '<style>p { background: url("/f/a.png") }</style>'], // prettier-ignore
  ['<script src="/a.js"></script>', '<script src="/f/a.js"></script>'],
  ['<script>if (i <n) data = /b/.test(c) > 0</script>', null],
  ['<a href="/about.html">src="/a.png"</a>', null],
  ['<img src="//cdn.example/a.png"><img src="a.png">', null],
])('%s in a folder', (text, rooted) => {
  expect(rootedPage(text, '/f/')).toBe(rooted ?? text);
});
