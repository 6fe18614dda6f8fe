import { expect, test } from 'vitest';
import { cueAt, parseVtt } from './parseVtt.ts';

const FILE = `WEBVTT

NOTE
Written by hand

2
00:04.000 --> 00:06.500 line:80% align:start
A second
in two lines

00:05.000 --> 7 o'clock
Never heard

1
01:00:01.250 --> 01:00:02.000

00:00.500 --> 00:05.000
First`;

test.each([FILE, FILE.replaceAll('\n', '\r\n')])('captions are read in their order', (file) => {
  expect(parseVtt(file)).toEqual([
    { start: 0.5, end: 5, text: 'First' },
    { start: 4, end: 6.5, text: 'A second\nin two lines' },
    { start: 3601.25, end: 3602, text: '' },
  ]);
});

test.each([
  [0.4, undefined],
  [0.5, 'First'],
  [4, 'A second\nin two lines'],
  [6.5, undefined],
])('at %d seconds one hears %j', (seconds, text) => {
  expect(cueAt(parseVtt(FILE), seconds)?.text).toBe(text);
});
