import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Conversation from './Conversation.svelte';

afterEach(() => vi.restoreAllMocks());

const snippet = (html: string) => createRawSnippet(() => ({ render: () => html }));
const row = (text: string, height = 50) => {
  const element = document.createElement('p');
  element.textContent = text;
  element.style.height = `${height}px`;
  return element;
};
const frame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
const settled = async () => {
  for (let frames = 0; frames < 3; frames += 1) await frame();
};

/** A transcript of 40 rows in a frame that shows eight. */
async function open(props = {}) {
  const { container, rerender } = await render(Conversation, {
    children: snippet('<div data-rows></div>'),
    latestLabel: 'To the latest',
    backToUserLabel: 'Back to your question',
    ...props,
  });
  container.style.cssText = 'display: flex; height: 400px';
  const rows = container.querySelector('[data-rows]');
  const scroller = container.querySelector<HTMLElement>('[tabindex="0"]');
  if (!rows || !scroller) throw new Error('Nothing was drawn');
  rows.append(...Array.from({ length: 40 }, (_, index) => row(`row ${index}`)));
  await settled();
  return { rows, scroller, rerender };
}

const latest = page.getByRole('button', { name: 'To the latest' });
const back = page.getByRole('button', { name: /^Back to your question/ });

test('whoever is at the end, or almost, follows it', async () => {
  const { rows, scroller } = await open();
  for (const offset of [0, -30]) {
    scroller.scrollTop = offset;
    await settled();
    rows.append(row('new', 300));
    await settled();
    expect(scroller.scrollTop).toBe(offset);
    await expect.element(latest).not.toBeInTheDocument();
  }
});

test.each([true, false])(
  'the lines being read stay where they are, whatever grows (scroll anchoring: %s)',
  async (anchoring) => {
    const { rows, scroller, rerender } = await open({ composer: snippet('<div>Write</div>') });
    const stays = async (change: () => unknown) => {
      const line = document.elementFromPoint(100, 150);
      const place = line?.getBoundingClientRect().top;
      await change();
      await settled();
      expect(line?.getBoundingClientRect().top).toBeCloseTo(place ?? NaN, 0);
    };

    scroller.scrollTop = -700;
    await expect.element(latest).toBeVisible();
    if (!anchoring) scroller.style.setProperty('overflow-anchor', 'none', 'important');
    await stays(() => rows.append(row('new', 300)));
    await stays(() => rows.append(row('another', 30)));
    await stays(() => rerender({ question: snippet('<div style="height: 90px">May I?</div>') }));
    await stays(() => rerender({ composer: snippet('<div style="height: 120px">Write</div>') }));
    await stays(() => rows.prepend(row('older', 500)));
  },
);

test('steps that fold into a block while they are read stay where they are', async () => {
  const { rows, scroller } = await open({ lineName: 'data-step' });
  const step = (index: number) => {
    const element = row(`step ${index}`);
    element.dataset['step'] = `${index}`;
    return element;
  };
  const steps = (count: number) => Array.from({ length: count }, (_, index) => step(index));
  const place = () =>
    rows.querySelector('[data-step="7"]')?.getBoundingClientRect().top ?? Number.NaN;
  rows.replaceChildren(...steps(20));
  scroller.scrollTop = -300;
  await expect.element(latest).toBeVisible();
  await settled();
  const before = place();

  const block = document.createElement('section');
  block.append(row('21 steps'), ...steps(21));
  rows.replaceChildren(block);
  await settled();
  expect(place()).toBeCloseTo(before, 0);
});

test('the way to the latest message counts as arrived, unless it is broken off', async () => {
  const onlatest = vi.fn();
  const { scroller } = await open({ onlatest });
  const wheelTo = (top: number) => {
    scroller.dispatchEvent(new WheelEvent('wheel', { bubbles: true }));
    scroller.scrollTo({ top, behavior: 'instant' });
  };
  wheelTo(-1500);
  await latest.click();
  expect(onlatest).toHaveBeenCalledOnce();
  await expect.element(latest).not.toBeInTheDocument();
  await vi.waitFor(() => expect(scroller.scrollTop).toBe(0));

  wheelTo(-1500);
  await latest.click();
  await vi.waitFor(() => expect(scroller.scrollTop).toBeGreaterThan(-1400));
  wheelTo(-1000);
  await expect.element(latest).toBeVisible();
});

test('above the text being read waits its question', async () => {
  const { rows, scroller, rerender } = await open();
  const [first, second, third] = [5, 15, 30].map((index) => rows.children[index]);
  if (!first || !second || !third) throw new Error('There are fewer rows');
  await rerender({
    questions: [
      { anchor: first, text: 'first' },
      { anchor: second, text: 'second' },
      { anchor: third, text: 'third' },
    ],
  });
  const showAtTop = (index: number) => rows.children[index]?.scrollIntoView({ block: 'start' });

  showAtTop(25);
  await expect.element(back).toHaveAccessibleName('Back to your question: second');
  showAtTop(14);
  await expect.element(back).not.toBeInTheDocument();
  showAtTop(12);
  await expect.element(back).toHaveAccessibleName('Back to your question: first');

  await userEvent.click(back);
  await expect.element(back).not.toBeInTheDocument();
  await vi.waitFor(() =>
    expect(first.getBoundingClientRect().top).toBeCloseTo(scroller.getBoundingClientRect().top, 0),
  );
  await rerender({ questions: [] });
  showAtTop(25);
  await settled();
  await expect.element(back).not.toBeInTheDocument();
});

test('the way to a question arrives although that is drawn anew meanwhile', async () => {
  const { rows, scroller, rerender } = await open();
  const [first, second] = [2, 30].map((index) => rows.children[index]);
  if (!first || !second) throw new Error('There are fewer rows');
  const ask = (anchor: Element) =>
    rerender({
      questions: [
        { anchor, text: 'first' },
        { anchor: second, text: 'second' },
      ],
    });
  await ask(first);
  rows.children[25]?.scrollIntoView({ block: 'start' });
  await back.click();
  await vi.waitFor(() => expect(scroller.scrollTop).toBeLessThan(-700));

  const again = row('stored', 50);
  first.replaceWith(again);
  rows.prepend(row('older', 400));
  await ask(again);
  const top = () => again.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
  await vi.waitFor(() => expect(top()).toBeCloseTo(0, 0));
  await expect.element(back).not.toBeInTheDocument();
});

test('a field of a long question is not reached under the buttons at its foot', async () => {
  const fields = '<input style="display: block; height: 40px">'.repeat(12);
  const foot = '<div data-footer style="position: sticky; bottom: 0; height: 80px"></div>';
  await open({ question: snippet(`<div>${fields}${foot}</div>`) });
  const [first] = document.querySelectorAll('input');
  first?.focus();
  for (let field = 1; field < 12; field += 1) {
    await userEvent.keyboard('{Tab}');
    const bottom = document.activeElement?.getBoundingClientRect().bottom;
    const covered = document.querySelector('[data-footer]')?.getBoundingClientRect().top;
    expect(bottom).toBeLessThanOrEqual(covered ?? 0);
  }
});
