/*
 * Draws status chips and a notice in a real browser, where container widths and accessible names
 * are worked out for real. The chip tests measure the box around the words instead of looking for
 * the words.
 */
import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { cloud } from '../icons/roles.ts';
import Notice from './Notice.svelte';
import Status from './Status.svelte';

/**
 * A raw snippet has to render exactly one element, hence the span.
 */
const words = createRawSnippet(() => ({ render: () => '<span>Saved</span>' }));

test('a chip drops its words only where its container is narrow', async () => {
  const { container } = await render(Status, {
    icon: cloud,
    compact: 'narrow',
    children: words,
  });
  // Reading the box forces a layout, so the new width counts at once. Without a `bdi` the answer
  // is 0, which the first expectation would catch.
  const widthIn = (room: string) => {
    container.style.cssText = `container-type: inline-size; width: ${room}`;
    return container.querySelector('bdi')?.getBoundingClientRect().width ?? 0;
  };
  expect(widthIn('24rem')).toBeGreaterThan(20);
  expect(widthIn('16rem')).toBeLessThanOrEqual(1);
});

test('a waiting state keeps its own glyph, and a glyphless chip its words', async () => {
  const waiting = await render(Status, { tone: 'waiting', icon: cloud, children: words });
  expect(waiting.container.querySelector('[data-glyph="hourglass-half"]')).not.toBeNull();
  const plain = await render(Status, { tone: 'good', compact: true, children: words });
  expect(plain.container.querySelector('bdi')?.getBoundingClientRect().width).toBeGreaterThan(20);
});

test('a notice is dismissed by a button that has a name', async () => {
  const onDismiss = vi.fn();
  const notice = await render(Notice, { onDismiss, children: words });
  // A handler without a label brings no button, as it would have no name. The later rerender
  // passes the label alone and the handler stays.
  await expect.element(notice.getByRole('button')).not.toBeInTheDocument();
  await notice.rerender({ dismissLabel: 'Dismiss' });
  await notice.getByRole('button', { name: 'Dismiss' }).click();
  expect(onDismiss).toHaveBeenCalledOnce();
});
