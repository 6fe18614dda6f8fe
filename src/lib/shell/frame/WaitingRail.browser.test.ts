import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import WaitingRail from './WaitingRail.svelte';

const thread = (id: string, title: string | null): Thread => ({
  id,
  title,
  kind: 'main',
  nature: 'discussion',
  state: 'waiting',
  place: { kind: 'cloud', deviceId: null, deviceLabel: null, asleep: false },
  attachment: null,
  lastActivityAt: '2026-01-01T10:00:00Z',
  lastMessageExcerpt: null,
  awaitingSince: null,
  unread: false,
  archived: false,
  pinned: false,
  lastWriter: null,
});

test('the first conversations that wait are told by their letter', async () => {
  const titles = ['  école', null, 'Zebra', 'Four', 'Five'];
  const waiting = titles.map((title, index) => thread(String(index), title));
  await render(WaitingRail, { view: { waiting }, activeThreadId: null });
  const links = page.getByRole('link');
  await expect.poll(() => links.elements().length).toBe(3);
  expect(links.first().element().textContent).toMatch(/^\s*É/);
});
