import { expect, test } from 'vitest';
import { EMBED_SANDBOX, embedFrame } from './embedFrame.ts';

test.each([
  ['https://www.youtube.com/embed/a1?start=3', true],
  ['HTTPS://PLAYER.VIMEO.COM/video/7', true],
  ['http://www.youtube.com/embed/a1', false],
  ['https://www.youtube.com/watch?v=a1', false],
  ['https://ada@www.youtube.com/embed/a1', false],
  ['https://www.youtube.com.example.org/embed/a1', false],
  ['https://player.vimeo.com/embed/7', false],
  ['/embed/a1', false],
  ['', false],
])('%s may stand in a frame: %s', (url, isAllowed) => {
  const frame = isAllowed ? { src: new URL(url).href, sandbox: EMBED_SANDBOX } : null;
  expect(embedFrame(url)).toEqual(frame);
});
