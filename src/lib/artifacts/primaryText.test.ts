import { expect, it, vi } from 'vitest';
import { readPrimaryText, TEXT_PREVIEW_MAX } from './primaryText.ts';
import { readArtifact } from './records.ts';

const record = (filename: string) =>
  readArtifact({ id: 'art_1', kind: 'document', headVersion: 3, metadata: { filename } });
const answering = (text: string, status: number, total?: number) =>
  vi.fn(() => {
    const range = total === undefined ? '' : `bytes 0-1/${total}`;
    return Promise.resolve(new Response(text, { status, headers: { 'content-range': range } }));
  });

it.each([
  ['a whole text', 'a.md', answering('Hi', 200), 'Hi'],
  ['one of just the length', 'a.md', answering('Hi', 206, TEXT_PREVIEW_MAX), 'Hi'],
  ['none that is longer', 'a.md', answering('Hi', 206, TEXT_PREVIEW_MAX + 1), undefined],
  ['none of an unknown length', 'a.md', answering('Hi', 206), undefined],
  ['none that came whole and is too long', 'a.md', answering('é'.repeat(65_537), 200), undefined],
  ['nothing after a failure', 'a.md', answering('', 500), undefined],
  ['nothing of a picture', 'a.png', answering('Hi', 200), undefined],
])('reads ahead %s', async (_, file, fetch, text) => {
  expect((await readPrimaryText(record(file), fetch))?.text).toBe(text);
});
