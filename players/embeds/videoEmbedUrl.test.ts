import { expect, test } from 'vitest';
import { videoEmbedUrl } from './videoEmbedUrl.ts';

const YOUTUBE = 'https://www.youtube-nocookie.com/embed/a_B-3456789?rel=0';

test.each([
  ['https://www.youtube.com/watch?v=a_B-3456789&t=30s', YOUTUBE],
  ['https://youtu.be/a_B-3456789?si=x', YOUTUBE],
  ['https://www.youtube.com/embed/a_B-3456789', YOUTUBE],
  ['https://vimeo.com/7654321/abc', 'https://player.vimeo.com/video/7654321?dnt=1'],
  ['https://www.youtube.com/watch?t=3&v=a_B-3456789', null],
  ['https://www.youtube.com/watch?v=short', null],
  ['https://WWW.YOUTUBE.COM/watch?v=a_B-3456789', null],
  [YOUTUBE, null],
  ['https://player.vimeo.com/video/7654321', null],
  ['media/film.mp4', null],
  ['', null],
])('%s is played at %s', (address, player) => {
  expect(videoEmbedUrl(address)).toBe(player);
});
