import { expect, it } from 'vitest';
import { hideValues } from './hiddenValues.ts';

const KEY = 'correct horse/battery+staple "7"';
const LINES = `-----BEGIN KEY-----\n${'Ab3/'.repeat(16)}\n${'xY9+'.repeat(16)}\n-----END KEY-----\n`;
const hidden = hideValues([
  { name: 'KEY', value: KEY },
  { name: 'PEM', value: LINES },
  { name: 'PIN', value: '12' },
]);
const encoded = (text: string) => Buffer.from(text).toString('base64');
const wrapped = (text: string, columns: number) =>
  text.replace(new RegExp(`.{${columns}}`, 'g'), '$&\n');

it.each([
  ['as it is', `<${KEY}>`, '<[key redacted]>'],
  ['twice', KEY + KEY, '[key redacted][key redacted]'],
  [
    'in an address',
    `https://ada:${encodeURIComponent(KEY)}@x.ch`,
    /^https:..ada:\[url credentials redacted\]@x.ch$/,
  ],
  ['in JSON', JSON.stringify({ KEY }), '{"KEY":"[key redacted]"}'],
  ['in Base64', encoded(KEY), /^\[base64 redacted\].?=*$/],
  ['in Base64 behind one letter', encoded(`:${KEY}`), /^..\[base64 redacted\].?=*$/],
  ['in Base64 behind a name', encoded(`Zoë:${KEY}`), /^.{6,7}\[base64 redacted\].?=*$/],
  [
    'in Base64 by lines',
    wrapped(encoded(`Zoë:${KEY}`), 9),
    /^.{6,7}\s?.?\[base64 redacted\]\s?.?=*\s?$/,
  ],
  ['broken after its first letter', wrapped(encoded(KEY), 1), /^\[base64 redacted\]\s*.?\s*=*\s*$/],
  ['one line of a key', `Zoë: ${'xY9+'.repeat(16)}`, 'Zoë: [key redacted]'],
])('cuts a value out, %s', (_, text, left) => {
  expect(hidden.cutFrom(text)).toEqual(
    typeof left === 'string' ? left : expect.stringMatching(left),
  );
  expect(hidden.findIn(Buffer.from(text))).toMatch(/KEY|PEM/);
});

it.each(['12 marks, Zoë', '-----BEGIN KEY-----', KEY.slice(1), ''])('leaves “%s”', (text) => {
  expect(hidden.cutFrom(text)).toBe(text);
  expect(hidden.findIn(Buffer.from(text))).toBeUndefined();
});
