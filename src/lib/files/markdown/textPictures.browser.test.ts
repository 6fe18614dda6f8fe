import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { TextPictures } from './textPictures.svelte.ts';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA=';
const invoke = vi.fn();

beforeAll(() => {
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  return speak('en');
});
afterEach(() => document.body.replaceChildren());

function draw(pictures: TextPictures, src: string) {
  const frame = pictures.draw({ src, alt: 'Tides', title: '' });
  document.body.append(frame);
  return { frame, source: () => frame.querySelector('img')?.src };
}

test('only those pictures of the web are fetched that somebody asked for', async () => {
  const pictures = new TextPictures(() => ({ threadId: 't', filePath: 'notes/a.md' }));
  const first = draw(pictures, 'https://a.example/b.png');
  expect(first.frame.textContent).toBe('Tides a.example');
  expect(pictures.waits).toBe(true);

  invoke.mockRejectedValueOnce(new Error('unreachable'));
  await pictures.show();
  expect(first.frame.textContent).toBe('Tides a.example');
  expect(pictures.waits).toBe(true);

  invoke.mockResolvedValue(await (await fetch(PIXEL)).blob());
  await pictures.show();
  expect(first.source()).toMatch(/^blob:/);
  expect(pictures.waits).toBe(false);

  // An agent can be tricked into writing what it knows into an address.
  const later = draw(pictures, 'https://a.example/b.png?secret');
  expect(later.source()).toBeUndefined();
  expect(pictures.waits).toBe(true);
  expect(invoke).toHaveBeenCalledTimes(2);
  pictures.close();
});

test('a picture that is written after the text comes by itself, and anew when it changes', async () => {
  const pictures = new TextPictures(() => ({ threadId: 't', filePath: 'notes/a.md' }));
  const { frame, source } = draw(pictures, 'b.png');
  await expect.poll(() => frame.textContent).toBe('Tides');
  for (const digest of ['d1', 'd2']) {
    dispatchLive({ type: 'thread.file', threadId: 't', path: 'notes/b.png', digest });
    expect(source()).toMatch(new RegExp(`/v1/thread/t/files/asset/notes/b.png\\?${digest}$`));
  }
  pictures.close();
});
