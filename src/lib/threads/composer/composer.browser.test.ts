import '@dovrane/ui/styles.css';
import { icons } from '@dovrane/ui';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { joinAttachEntries } from '../attachEntries.ts';
import { calibres } from '#lib/settings/calibres.ts';
import Composer from './Composer.svelte';
import { joinCommands } from '../composerCommands.ts';
import { testDrafts } from './testDrafts.ts';

const { keyboard } = userEvent;
const field = page.getByRole('textbox');
const sendMessage = vi.fn();

beforeAll(() => speak('en'));
beforeEach(() => {
  sessionStorage.clear();
  sendMessage.mockReset();
});

afterEach(() => vi.restoreAllMocks());

async function open(props: Partial<Parameters<typeof render<typeof Composer>>[1]> = {}) {
  const drafts = testDrafts().openPage();
  // What one test leaves unsaved is nothing to the next.
  const draftKey = crypto.randomUUID();
  const draft = drafts.of(draftKey);
  sendMessage.mockImplementation(() => draft.take().arrived());
  const composer = await render(Composer, { drafts, draftKey, sendMessage, ...props });
  await field.click();
  return { ...composer, drafts, draft };
}

test.each([
  ['Enter', '{Enter}', true, ''],
  ['Control and Enter', '{Control>}{Enter}{/Control}', true, ''],
  ['Shift and Enter', '{Shift>}{Enter}{/Shift}', false, 'Hello\n'],
])('%s', async (_, keys, sends, left) => {
  const { draft } = await open();
  await keyboard(`Hello${keys}`);
  expect(sendMessage).toHaveBeenCalledTimes(sends ? 1 : 0);
  expect(draft.text).toBe(left);
  await expect.element(field).toHaveFocus();
});

test('an empty text is not sent, and a text only once', async () => {
  await open();
  await keyboard(' {Enter}');
  expect(sendMessage).not.toHaveBeenCalled();
  await keyboard('Hello{Enter}{Enter}');
  expect(sendMessage).toHaveBeenCalledOnce();
});

test('the key that ends a composition belongs to the input method', async () => {
  const { draft } = await open();
  const text = 'にほん';
  await cdp().send('Input.imeSetComposition', { text, selectionStart: 3, selectionEnd: 3 });
  await keyboard('{Enter}');
  expect(sendMessage).not.toHaveBeenCalled();
  await cdp().send('Input.insertText', { text: '日本' });
  await expect.poll(() => draft.text).toContain('日本');
  await keyboard('{Enter}');
  expect(sendMessage).toHaveBeenCalledOnce();
});

test('on a touch screen Enter begins a line, and the button sends', async () => {
  const real = matchMedia;
  vi.spyOn(window, 'matchMedia').mockImplementation((query) =>
    real(query === '(pointer: coarse)' ? 'all' : query),
  );
  const { draft } = await open();
  await keyboard('Hello{Enter}');
  expect(draft.text).toBe('Hello\n');
  await page.getByRole('button', { name: 'Send' }).click();
  expect(sendMessage).toHaveBeenCalledOnce();
  // The keyboard of the phone stays open.
  await expect.element(field).toHaveFocus();
});

test('words that come back stand before those that are being typed', async () => {
  const { draft } = await open();
  await keyboard('Next line{ArrowLeft>5}');
  draft.putIn({ text: 'Refused' });
  await expect.element(field).toHaveValue('Refused\n\nNext line');
  await keyboard('!');
  await expect.element(field).toHaveValue('Refused\n\nNext! line');
});

const commands = [
  { name: 'continue', descKey: 'common.continue' },
  { name: 'copy', descKey: 'common.copy', argsHintKey: 'common.file' },
] as const;
const choice = (name: string) => page.getByRole('option', { name, exact: false });

test('a command is found and completed by keyboard', async () => {
  const { draft } = await open({ commands });
  await keyboard('/c');
  await expect.element(choice('/continue')).toHaveAttribute('aria-selected', 'true');
  await keyboard('{ArrowUp}');
  const id = choice('/copy').element().id;
  await expect.element(field).toHaveAttribute('aria-activedescendant', id);
  await keyboard('{Enter}');
  expect(draft.text).toBe('/copy ');
  await keyboard('notes{Enter}');
  expect(sendMessage).toHaveBeenCalledOnce();

  // One that is typed in full goes out at once; a closed list takes no more keys.
  await keyboard('/continue{Enter}/co');
  await expect.element(choice('/continue')).toBeVisible();
  await keyboard('{Escape}');
  expect(sendMessage).toHaveBeenCalledTimes(2);
  await expect.element(page.getByRole('listbox')).not.toBeInTheDocument();
  await keyboard('{Enter}');
  await vi.waitFor(() => expect(sendMessage).toHaveBeenCalledTimes(3));
});

test('a command of another area is offered once its words are there', async () => {
  const words = Promise.withResolvers<{ default: { knit: string } }>();
  const bring = () => words.promise;
  const texts = { de: bring, en: bring, es: bring, fr: bring, it: bring, pt: bring };
  const knit = { name: 'knit', descKey: 'knit' as PlainTextKey };
  joinCommands([{ texts, commands: [knit] }]);
  await open({ commands: [knit, ...commands] });
  await keyboard('/');
  await expect.element(choice('/continue')).toBeVisible();
  await expect.element(choice('/knit')).not.toBeInTheDocument();
  words.resolve({ default: { knit: 'Begins a scarf' } });
  await expect.element(choice('/knit')).toHaveTextContent('/knit Begins a scarf');
});

test('other areas offer what can be attached beside files', async () => {
  const run = vi.fn();
  joinAttachEntries([{ attaches: [{ labelKey: 'common.references', icon: icons.project, run }] }]);
  const [takeFiles, takeDocument] = [vi.fn(), vi.fn()];
  const { draft } = await open({ takeFiles, takeDocument });
  await page.getByRole('button', { name: 'Attach' }).click();
  await expect.element(page.getByRole('menuitem', { name: 'Pictures' })).toBeVisible();
  await page.getByRole('menuitem', { name: 'References' }).click();
  expect(run).toHaveBeenCalledExactlyOnceWith({ threadId: draft.key, takeFiles, takeDocument });
});

test('a slide of the open deck is pointed to in the middle of a text', async () => {
  const slides = [{ id: 's1', title: 'Alps', template: null }];
  const deckSummary = { slides, selectedSlideIndex: null };
  const { draft } = await open({ deckSummary });
  await keyboard('Make  blue{ArrowLeft>5}@sl');
  await expect.element(choice('@slide-1')).toBeVisible();
  await keyboard('{Tab}very');
  expect(draft.text).toBe('Make @slide-1 very blue');
});

test('the model and how freely the agent works are chosen beside the text', async () => {
  calibres.set([
    { id: 'dovrane-flash', isDefault: true },
    { id: 'dovrane-max', isDefault: false },
  ]);
  const { draft } = await open();
  await page.getByRole('button', { name: 'Model: Flash' }).click();
  await page.getByRole('menuitemradio', { name: 'Max, for hard tasks' }).click();
  await expect.element(page.getByRole('button', { name: 'Model: Max' })).toBeVisible();
  await page.getByRole('button', { name: /^Changing files/ }).click();
  await page.getByRole('menuitemradio', { name: /^Ask before changes/ }).click();
  expect(draft.options).toEqual({ calibre: 'max', permMode: 'askEdits', effort: null });
});

test('while the agent works it can be stopped and told more', async () => {
  const stopActiveRun = vi.fn();
  await open({ isRunning: true, stopActiveRun });
  await keyboard('And wax?{Enter}');
  expect(sendMessage).toHaveBeenCalledOnce();
  await page.getByRole('button', { name: 'Stop' }).click();
  expect(stopActiveRun).toHaveBeenCalledOnce();
});
