/*
 * Runs the code block, the line view, the editor and the diff view in a real browser, with real
 * keys, selection and layout. The editor tests stand on a small fake of a shared text, which keeps
 * the editor's callback so that a test can play the other person. The editor appears some time
 * after its render, so tests wait for its textbox before they type or measure.
 */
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

// The code has three lines, as its last newline starts no fourth one: with two shown, the button
// says "1 more". Copying while folded still has to give the whole code, with that newline.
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

// Some code fonts draw `-->` as one arrow through contextual alternates, so `calt` has to be off
// in both places.
test('no signs are joined to others, neither where code is read nor where it is typed', async () => {
  const { shared } = sharedText('a --> b');
  const read = await render(CodeBlock, { code: 'a --> b', labels: { copy: '', copied: '' } });
  const typed = await render(CodeEditor, { text: shared, ...editor });
  await expect.element(page.getByRole('textbox', { name: 'a.ts' })).toBeVisible();
  const drawn = [
    read.container.querySelector('code'),
    typed.container.querySelector('.cm-content'),
  ];
  // A missing element gives null, which does not match either, so the test cannot pass on nothing.
  for (const element of drawn) {
    expect(element && getComputedStyle(element).fontFeatureSettings).toMatch(/"calt" 0/);
  }
});

test('lines are numbered apart from their text, one is marked, and none brings markup of its own', async () => {
  // A token span is taken as markup, an empty line is drawn as one space so that it has text, and
  // the image comes out as the letters it is written in.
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
  // Does nothing until an editor observes the text, so a test may change the text before that.
  let tell: (edits: readonly TextEdit[]) => void = () => {};
  const stop = vi.fn();
  // The methods close over the `text` parameter and reassign it, so they work on the same text
  // even when copied into another object. Insert and delete do not call the observer: what the
  // editor writes is not echoed back to it.
  const shared: SharedText = {
    read: () => text,
    insert: (at, piece) => (text = text.slice(0, at) + piece + text.slice(at)),
    delete: (at, count) => (text = text.slice(0, at) + text.slice(at + count)),
    observe: (changed) => ((tell = changed), stop),
  };
  // The text changes before the observer hears of it, so whoever reads it in the callback finds
  // the new state.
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

/** As the editor shows it. */
const shownText = () =>
  [...document.querySelectorAll('.cm-line')].map(({ textContent }) => textContent).join('\n');

test('what is typed reaches the shared text, and what others type the editor', async () => {
  const { shared, remote, stop } = sharedText('one\r\ntwo');
  const { rerender, unmount } = await render(CodeEditor, { text: shared, ...editor });
  const area = page.getByRole('textbox', { name: 'a.ts' });
  await area.click();
  await userEvent.keyboard('{Control>}{End}{/Control}!');
  expect(shared.read()).toBe('one\r\ntwo!');

  // Five characters arrive in front while the caret is at the end. It has to move along, or the
  // "?" would land inside the text.
  remote(0, 'zero ');
  await userEvent.keyboard('?');
  expect(shared.read()).toBe('zero one\r\ntwo!?');
  expect(shownText()).toBe(shared.read());

  // Offsets count the carriage return too: "zero one" takes 0 to 7, the line break 8 and 9, so
  // "two" is 10 to 13.
  await rerender({ reveal: { from: 10, to: 13 } });
  await expect.poll(() => getSelection()?.toString()).toBe('two');

  // Becoming read-only ends one observation and unmounting ends the next, hence one call of `stop`
  // here and two at the end.
  await rerender({ readOnly: true });
  await expect.element(area).toHaveAttribute('aria-readonly', 'true');
  expect(stop).toHaveBeenCalledOnce();
  await unmount();
  expect(stop).toHaveBeenCalledTimes(2);
});

test('several places changed at once reach the shared text where they were', async () => {
  const { shared } = sharedText('one\ntwo\nthree');
  await render(CodeEditor, { text: shared, ...editor });
  await page.getByRole('textbox').click();
  // Selects everything and indents it, which is three insertions in one change. They belong at 0,
  // 4 and 8 of the old text, but at 0, 6 and 12 once those before them are in. Without that shift
  // the spaces would cut into words.
  await userEvent.keyboard('{Control>}a]{/Control}');
  expect(shared.read()).toBe('  one\n  two\n  three');
  expect(shownText()).toBe(shared.read());
});

test('others are drawn where they are in the text, and told where the person is', async () => {
  const { shared, remote } = sharedText('one two\nthree four');
  let tell: (peers: readonly TextPeer[]) => void = () => {};
  const setLocal = vi.fn<TextPresence['setLocal']>();
  const presence: TextPresence = { setLocal, observe: (changed) => ((tell = changed), () => {}) };
  const { container, unmount } = await render(CodeEditor, { text: shared, presence, ...editor });
  await expect.element(page.getByRole('textbox')).toBeVisible();
  // Answers the text between the start of the line and this person's caret, or an empty string if
  // there is no caret. Names do not show up in it, because they are drawn by style and are no text
  // nodes.
  const before = (name: string) => {
    const caret = container.querySelector(`[data-peer-name="${name}"]`)?.parentElement;
    const range = new Range();
    if (caret?.parentElement) range.setStart(caret.parentElement, 0);
    if (caret) range.setEndBefore(caret);
    return range.toString();
  };

  // Bo stands at 99 in a text of 18 characters and is drawn at its end. The colour given for Bo is
  // no plain colour, so another one has to take its place. Ada comes second in the list, hence the
  // 1 in the class of the selection.
  tell([
    { name: 'Bo', color: 'url(x)', anchor: 99, head: 99 },
    { name: 'Ada', color: '#e8590c', anchor: 0, head: 3 },
  ]);
  expect([before('Ada'), before('Bo')]).toEqual(['one', 'three four']);
  expect(container.querySelector('.dv-peer-sel-1')?.textContent).toBe('one');
  expect(container.querySelector<HTMLElement>('[data-peer-name="Bo"]')?.style.background).toMatch(
    /^rgb/,
  );
  // Held on to for comparison by identity: the five characters put in front move Ada from 3 to 8,
  // which is the same place in the words. The element has to stay the same one, or the name would
  // be shown anew.
  const caret = container.querySelector('[data-peer-name="Ada"]');
  remote(0, 'zero ');
  tell([{ name: 'Ada', color: '#e8590c', anchor: 5, head: 8 }]);
  expect(before('Ada')).toBe('zero one');
  expect(container.querySelector('[data-peer-name="Ada"]')).toBe(caret);

  await page.getByRole('textbox').click();
  await userEvent.keyboard('{Control>}{Home}{/Control}{Shift>}{ArrowRight}{/Shift}');
  await expect.poll(() => setLocal.mock.lastCall).toEqual([{ anchor: 0, head: 1 }]);
  await unmount();
  // Null tells the others that this person is no longer in the text.
  expect(setLocal).toHaveBeenLastCalledWith(null);
});

test('undo takes back what was typed here, and nothing of what others wrote', async () => {
  // The fake undo writes "un" in front, where an undo by the editor itself would have taken the
  // "!" away. That tells which of the two ran.
  const { shared, remote } = sharedText('one');
  const undo = vi.fn(() => {
    remote(0, 'un');
    return true;
  });
  await render(CodeEditor, { text: { ...shared, undo, redo: () => false }, ...editor });
  await page.getByRole('textbox').click();
  await userEvent.keyboard('{Control>}{End}{/Control}!');
  remote(0, 'a ');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(undo).toHaveBeenCalledOnce();
  expect(shownText()).toBe('una one!');
  // The caret was at the end before the undo. That these letters land after "un" shows that it
  // went to where the undo made its change.
  await userEvent.keyboard('did ');
  expect(shownText()).toBe('undid a one!');
});

test('an editor that goes before it has loaded never mounts', async () => {
  const { shared } = sharedText('');
  const observe = vi.spyOn(shared, 'observe');
  const { unmount } = await render(CodeEditor, { text: shared, ...editor });
  await unmount();
  // Waits for the module and then one more task, so that a late mount would have had its chance.
  // Without this the test could pass merely because nothing had loaded yet.
  await import('./mountCodeEditor.ts');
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
  // Numbered from 5, the new text has x, a, y and c on 5 to 8. The removed b shows its old number
  // 6, but opens 7, where y now stands in its place.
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
