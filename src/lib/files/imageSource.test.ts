import { expect, test } from 'vitest';
import { resolveImageSource } from './imageSource.ts';
import { sourceUrlOf } from './sourceUrlOf.ts';

const THREAD = '0f3c2a10-1111-4222-8333-444455556666';
const beside = { threadId: 't', filePath: 'notes/day/page.md' };
const file = (path: string, threadId = 't') => ({
  kind: 'thread',
  src: `/v1/thread/${threadId}/files/asset/${path}`,
});
const NONE = { kind: 'none' };

test.each([
  ['a script', 'javascript:alert(1)', beside, NONE],
  ['data', ' data:image/png;base64,AA ', {}, { kind: 'inline', src: 'data:image/png;base64,AA' }],
  [
    'an address, as written',
    'HTTPS://a.example/B',
    {},
    { kind: 'remote', src: 'HTTPS://a.example/B' },
  ],
  [
    'one without its scheme',
    '//a.example/b',
    beside,
    { kind: 'remote', src: 'https://a.example/b' },
  ],
  ['a file beside the text', 'img/a.png', beside, file('notes/day/img/a.png')],
  ['a name with signs', 'img/a%20b.png?x=1#top', beside, file('notes/day/img/a%20b.png')],
  ['what no name is', 'img/%E0%A4%A.png', beside, NONE],
  ['a way out', '../../../x.png', beside, NONE],
  ['a path of its own', '/x.png', beside, NONE],
  [
    'a file of another thread',
    `/threads/${THREAD.toUpperCase()}/.sandbox/a.png`,
    beside,
    file('a.png', THREAD),
  ],
  [
    'a text that is named by its disk',
    'a.png',
    { threadId: 't', filePath: `/home/threads/${THREAD}/notes/page.md` },
    file('notes/a.png'),
  ],
  [
    'a text from the web',
    'img/a.png',
    { ...beside, sourceUrl: 'https://a.example/b/c' },
    { kind: 'remote', src: 'https://a.example/b/img/a.png' },
  ],
  ['a text without a place', 'a.png', {}, NONE],
])('the source of a picture: %s', (_, source, base, expected) => {
  expect(resolveImageSource(source, base)).toEqual(expected);
});

test.each([
  ['\uFEFF\nSource: https://a.example/b\n', 'https://a.example/b'],
  ['URL: ftp://a.example/b\n', null],
  ['---\ntitle: x\nsource_url: "https://a.example/b"\n---\n', 'https://a.example/b'],
  ["# Title\n---\nog_url: 'https://a.example/c'\nurl: nothing\n---\n", 'https://a.example/c'],
  ['Words\nand more\n---\nurl: https://a.example\n---\n', null],
])('the page that a text was taken from: %j', (text, address) => {
  expect(sourceUrlOf(text)).toBe(address);
});
