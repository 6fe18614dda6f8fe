import { expect, test } from 'vitest';
import { isOwnSound } from './listenTo.ts';

const PAGE = 'https://school.example';

test.each([
  ['blob:null/4f1c', 'null', true],
  ['data:audio/mpeg;base64,AAAA', 'null', true],
  [`${PAGE}/media/a.mp3`, PAGE, true],
  [`${PAGE}/media/a.mp3`, 'null', false],
  ['https://other.example/a.mp3', PAGE, false],
  ['file:///lesson/media/a.mp3', 'null', false],
  ['', PAGE, false],
])('%s within a page of %s can be listened to: %s', (address, page, can) => {
  expect(isOwnSound(address, page)).toBe(can);
});
