import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { offerViewers, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { AttachmentItem } from './attachmentItem.ts';
import AttachmentsStrip from './AttachmentsStrip.svelte';

beforeAll(() => speak('en'));

const button = (name: RegExp) => page.getByRole('button', { name });
const threadId = 't1';

test('a file opens in its viewer, and can be downloaded', async () => {
  offerViewers(['markdown']);
  const items = [{ path: 'plans/garden.md', bytes: 1500 }];
  await render(AttachmentsStrip, { threadId, items });
  await button(/garden\.md Document · 1\.5.kB/).click();
  expect(viewerOverlay('markdown').content).toEqual({ threadId, path: 'plans/garden.md' });
  await expect
    .element(page.getByRole('link', { name: 'Download' }))
    .toHaveAttribute('href', '/v1/thread/t1/files/asset/plans/garden.md?download=1');
});

test('a picture is asked for once, and the kind of the file stands in for a broken one', async () => {
  const pixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs=';
  const previewResolver = vi.fn(async ({ path }: AttachmentItem) =>
    path === 'good.gif' ? pixel : 'data:image/gif;base64,broken',
  );
  const items = ['bad.gif', 'good.gif'].map((path) => ({ path, mimeType: 'image/gif' }));
  const strip = { threadId, items, previewResolver };
  const { rerender, container } = await render(AttachmentsStrip, strip);
  const pictures = () => [...container.querySelectorAll('img')].map(({ src }) => src);
  await expect.poll(pictures).toEqual([pixel]);
  await rerender({ items: [...items, { path: '../outside.txt' }] });
  expect(previewResolver).toHaveBeenCalledTimes(2);
});

test('a file that the library still prepares opens when it is ready, or says that it failed', async () => {
  const openArtifact = vi.fn();
  const item = { path: 'deck.pptx', deckImporting: true };
  const { rerender } = await render(AttachmentsStrip, { threadId, items: [item], openArtifact });
  await button(/being prepared/).click();
  await rerender({ items: [{ ...item, artifactId: 'a1' }] });
  expect(openArtifact).toHaveBeenCalledExactlyOnceWith('a1');

  await rerender({ items: [item] });
  await button(/being prepared/).click();
  await rerender({ items: [{ ...item, deckImporting: false }] });
  await expect.element(page.getByText(/couldn’t be prepared/)).toBeVisible();
});
