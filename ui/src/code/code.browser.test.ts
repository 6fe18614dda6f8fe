import '../styles/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import CodeBlock from './CodeBlock.svelte';
import CodeEditor from './CodeEditor.svelte';
import CodeView from './CodeView.svelte';
import DiffView from './DiffView.svelte';
import type { SharedText, TextEdit, TextPeer, TextPresence } from './editor.ts';

beforeEach(() => page.viewport(800, 600));

test.each(['out', 'block'] as const)('a long %s folds, and is copied whole', async (form) => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  const labels = {
    copy: 'Copy',
    copied: 'Copied',
    more: (lines: number) => `${lines} more`,
    less: 'Less',
  };
  const code = 'a\nb\n<b>c</b>\n';
  const { container } = await render(CodeBlock, { code, form, maxLines: 2, labels });
  const shown = () => container.querySelector('pre')?.textContent;
  expect(shown()).toBe('a\nb');
  await page.getByRole('button', { name: 'Copy' }).click();
  expect(write).toHaveBeenCalledExactlyOnceWith(code);
  await page.getByRole('button', { name: '1 more' }).click();
  expect(shown()).toBe(code);
  await page.getByRole('button', { name: 'Less' }).click();
  expect(shown()).toBe('a\nb');
});

test('no signs are joined to others, neither where code is read nor where it is typed', async () => {
  const { shared } = sharedText('a --> b');
  const read = await render(CodeBlock, { code: 'a --> b', labels: { copy: '', copied: '' } });
  const typed = await render(CodeEditor, { text: shared, ...editor });
  await expect.element(page.getByRole('textbox', { name: 'a.ts' })).toBeVisible();
  const drawn = [read.container.querySelector('code'), typed.container.querySelector('textarea')];
  for (const element of drawn) {
    expect(element && getComputedStyle(element).fontFeatureSettings).toMatch(/"calt" 0/);
  }
});

test('lines are numbered apart from their text, one is marked, and none brings markup of its own', async () => {
  const lines = ['<span class="tok-key">a</span>', '', '<img src="x" onerror="alert(1)">'];
  const { container, rerender } = await render(CodeView, {
    props: { lines, target: 2, label: 'a.ts' },
  });
  const drawn = [...container.querySelectorAll<HTMLElement>('[data-line]')];
  expect(drawn.map(({ textContent }) => textContent)).toEqual(['a', ' ', lines[2]]);
  expect(drawn.map(({ dataset }) => dataset['line'])).toEqual(['1', '2', '3']);
  expect(container.querySelector('img')).toBeNull();
  expect(container.querySelector('[data-target]')).toBe(drawn[1]);
  await rerender({ target: 4 });
  expect(container.querySelector('[data-target]')).toBeNull();
});

/** A text that another person edits too. */
function sharedText(text: string) {
  let tell: (edits: readonly TextEdit[]) => void = () => {};
  const stop = vi.fn();
  const shared: SharedText = {
    read: () => text,
    insert: (at, piece) => (text = text.slice(0, at) + piece + text.slice(at)),
    delete: (at, count) => (text = text.slice(0, at) + text.slice(at + count)),
    observe: (changed) => ((tell = changed), stop),
  };
  function remote(at: number, insert: string) {
    shared.insert(at, insert);
    tell([{ at, remove: 0, insert }]);
  }
  return { shared, remote, stop };
}

const editor = {
  language: 'typescript',
  label: 'a.ts',
  loadingLabel: 'Loading',
  failedLabel: 'Failed',
};

test('what is typed reaches the shared text, and what others type the editor', async () => {
  const { shared, remote, stop } = sharedText('one\r\ntwo');
  const { rerender, unmount } = await render(CodeEditor, { text: shared, ...editor });
  const area = page.getByRole('textbox', { name: 'a.ts' });
  await expect.element(area).toHaveValue('one\ntwo');
  await userEvent.type(area, '!');
  expect(shared.read()).toBe('one\r\ntwo!');

  remote(0, 'zero ');
  await expect.element(area).toHaveValue('zero one\ntwo!');
  await userEvent.keyboard('?');
  expect(shared.read()).toBe('zero one\r\ntwo!?');

  await rerender({ reveal: { from: 10, to: 13 } });
  const element = area.element();
  if (!(element instanceof HTMLTextAreaElement)) throw new Error('not a text area');
  expect(element.value.slice(element.selectionStart, element.selectionEnd)).toBe('two');

  await rerender({ readOnly: true });
  await expect.element(area).toHaveAttribute('readonly');
  expect(stop).toHaveBeenCalledOnce();
  await unmount();
  expect(stop).toHaveBeenCalledTimes(2);
});

test('others are drawn where they are in the text, and told where the person is', async () => {
  const { shared, remote } = sharedText(
    `\tone two three four five six\nséven 😀 eight\n\n${'nine '.repeat(40)}`,
  );
  let tell: (peers: readonly TextPeer[]) => void = () => {};
  const setLocal = vi.fn<TextPresence['setLocal']>();
  const presence: TextPresence = { setLocal, observe: (changed) => ((tell = changed), () => {}) };
  const { container, unmount } = await render(CodeEditor, { text: shared, presence, ...editor });
  await expect.element(page.getByRole('textbox')).toBeVisible();

  const ada = { name: 'Ada', color: '#e8590c' };
  const places = [0, 1, 9, 35, 37, 43, 44, 120, 245];
  for (const at of places) {
    tell([{ ...ada, anchor: 0, head: at }]);
    await expect.poll(() => placeOfCaret(container)).toBe(at);
  }
  remote(0, 'zero ');
  tell([{ ...ada, anchor: 9999, head: 9999 }]);
  await expect.poll(() => placeOfCaret(container)).toBe(shared.read().length);

  await page.getByRole('textbox').click();
  await userEvent.keyboard('{Control>}{Home}{/Control}{Shift>}{ArrowRight}{/Shift}');
  expect(setLocal).toHaveBeenLastCalledWith({ anchor: 0, head: 1 });
  await unmount();
  expect(setLocal).toHaveBeenLastCalledWith(null);
});

/** The place in the text area that lies under the caret with Ada's name. */
function placeOfCaret(container: Element): number | undefined {
  const caret = container.querySelector('[data-peer-name="Ada"]')?.parentElement;
  const { left = 0, top = 0, height = 0 } = caret?.getBoundingClientRect() ?? {};
  return document.caretPositionFromPoint(left + 1, top + height / 2)?.offset;
}

test('while a word is made of several keys, others can write beside it and within it', async () => {
  const { shared, remote } = sharedText('end');
  await render(CodeEditor, { text: shared, ...editor });
  const area = await vi.waitFor(() => page.getByRole('textbox').element());
  if (!(area instanceof HTMLTextAreaElement)) throw new Error('not a text area');
  const compose = (word: string, remove: number) => {
    area.dispatchEvent(new CompositionEvent('compositionupdate'));
    area.setRangeText(word, 0, remove, 'end');
    area.dispatchEvent(new InputEvent('input'));
  };
  compose('ko', 0);
  remote(0, 'A');
  compose('kon', 2);
  remote(2, 'B');
  expect(area.value).toBe('konend');
  compose('こん', 3);
  area.dispatchEvent(new CompositionEvent('compositionend'));
  expect(area.value).toBe('こんABend');
  expect(shared.read()).toBe('こんABend');
});

test('undo takes back what was typed here, and nothing of what others wrote', async () => {
  const { shared, remote } = sharedText('one');
  const undo = vi.fn(() => {
    remote(0, 'un');
    return true;
  });
  await render(CodeEditor, { text: { ...shared, undo, redo: () => false }, ...editor });
  const area = page.getByRole('textbox');
  await userEvent.type(area, '!');
  remote(0, 'a ');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(undo).toHaveBeenCalledOnce();
  await expect.element(area).toHaveValue('una one!');
  await userEvent.keyboard('did ');
  await expect.element(area).toHaveValue('undid a one!');
});

test('an editor that goes before it has loaded never mounts', async () => {
  const { shared } = sharedText('');
  const observe = vi.spyOn(shared, 'observe');
  const { unmount } = await render(CodeEditor, { text: shared, ...editor });
  await unmount();
  await import('./plainEditor.ts');
  await new Promise((done) => setTimeout(done));
  expect(observe).not.toHaveBeenCalled();
});

test('an editor that cannot be made says so', async () => {
  const { shared } = sharedText('');
  vi.spyOn(shared, 'read').mockImplementation(() => {
    throw new Error('gone');
  });
  await render(CodeEditor, { text: shared, ...editor });
  await expect.element(page.getByRole('status')).toHaveTextContent('Failed');
});

test('a line of a diff opens the new text where it stands, or stood', async () => {
  const onopen = vi.fn();
  const labels = { before: 'removed', after: 'added', more: (lines: number) => `${lines} more` };
  const texts = { before: 'a\nb\nc', after: 'x\na\ny\nc', start: 5 };
  await render(DiffView, { ...texts, mode: 'compact', maxLines: 3, labels, onopen });
  await expect.element(page.getByText('−1 removed')).toBeVisible();
  await page.getByRole('button', { name: '2 more' }).click();
  const numbers = page.getByRole('button', { name: /^\d+$/ });
  expect(numbers.elements().map(({ textContent }) => textContent.trim())).toEqual([
    '5',
    '6',
    '6',
    '7',
    '8',
  ]);
  for (const number of numbers.all()) await number.click();
  expect(onopen.mock.calls.flat()).toEqual([5, 6, 7, 7, 8]);
});
