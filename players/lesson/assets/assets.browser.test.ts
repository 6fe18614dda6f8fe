import { afterEach, expect, test, vi } from 'vitest';
import { ASSET_BRIDGE_MESSAGE, serveLessonAssets } from './assetBridge.ts';
import { assetResolver } from './assetResolver.ts';

const base64 = (...bytes: readonly (number | string)[]) =>
  btoa(bytes.map((one) => (typeof one === 'string' ? one : String.fromCharCode(one))).join(''));

afterEach(() => {
  globalThis.__DV_PACKAGE_FILES__ = undefined;
});

test('a lesson finds its files within the page, else beside it', () => {
  globalThis.__DV_PACKAGE_FILES__ = {
    'media/a.png': base64(0x89, 'PNG', 13, 10, 26, 10),
    'media/b.svg': base64(0xef, 0xbb, 0xbf, '  <svg/>'),
    'media/c.webm': base64(0x1a, 0x45, 0xdf, 0xa3),
  };
  const resolve = assetResolver();
  const found = (value: string, mode: 'asset' | 'url' = 'asset') => resolve({ mode, value }).sync;
  expect(found('./media/a.png')).toMatch(/^data:image\/png;base64,/);
  expect(found('media/b.svg')).toMatch(/^data:image\/svg\+xml/);
  // Refused when it is called by a type that it has not.
  expect(found('media/c.webm')).toMatch(/^blob:/);
  expect(found('media/sea #1.png')).toBe(new URL('media/sea%20%231.png', document.baseURI).href);
  expect(found('https://host.example/d.png', 'url')).toBe('https://host.example/d.png');
  expect(found('')).toBe('');
  expect(resolve(undefined).sync).toBe('');
});

test('a preview gets what its lesson names, and nothing else', async () => {
  const frame = document.createElement('iframe');
  document.body.append(frame);
  const inside = frame.contentWindow;
  if (!inside) throw new Error('a frame has a window');
  const read = vi.fn((key: string) =>
    key === 'gone.png' ? Promise.reject(new Error('gone')) : Promise.resolve(new Blob([key])),
  );
  const served = serveLessonAssets(window, () => inside, new Set(['a.png', 'gone.png']), read);
  // The frame posts to the page around it, which answers whoever asked.
  const ask = (key: unknown) =>
    new Promise<unknown>((resolve) => {
      inside.addEventListener('message', ({ data }: MessageEvent<unknown>) => resolve(data), {
        once: true,
      });
      const script = inside.document.createElement('script');
      const message = JSON.stringify({ type: ASSET_BRIDGE_MESSAGE, id: 1, key });
      script.textContent = `parent.postMessage(${message}, '*')`;
      inside.document.body.append(script);
    });
  expect(await ask('a.png')).toMatchObject({ id: 1, blob: expect.anything() });
  expect(await ask('secret.png')).toMatchObject({ refused: 'not named by this lesson' });
  expect(await ask('gone.png')).toMatchObject({ refused: 'unreadable' });
  expect(read).toHaveBeenCalledTimes(2);
  // Whoever else asks gets no answer, and what is no request counts for nothing.
  window.postMessage({ type: ASSET_BRIDGE_MESSAGE, id: 'one', key: 'a.png' }, '*');
  window.postMessage({ type: ASSET_BRIDGE_MESSAGE, id: 2, key: 'a.png' }, '*');
  await vi.waitFor(() => expect(served.refusals).toBe(3));
  expect(read).toHaveBeenCalledTimes(2);
  served.close();
  frame.remove();
});
