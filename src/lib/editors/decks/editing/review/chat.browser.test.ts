/*
 * Renders the discussion pane of a deck with a mocked `postChat` and checks the names beside the
 * messages, when a message may go, and what reading only does to the field. The single test works
 * on one rendered pane from start to end, so each step finds the field as the step before left it.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import DeckChatPane from './DeckChatPane.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(editorTexts);
});

const said = { date: '', text: 'Hi' };

test('a message goes with Control and Enter, once it says something', async () => {
  const postChat = vi.fn(() => true);
  const screen = await render(DeckChatPane, {
    readOnly: false,
    editor: { postChat },
    messages: [
      { ...said, id: '1', role: 'user', author: '' },
      { ...said, id: '2', role: 'agent', author: 'Somebody' },
    ],
    formatDate: (date) => date,
    open: true,
    t: editorTranslator('en'),
  });
  await expect.element(screen.getByRole('heading')).toHaveTextContent('Discussion (2)');
  const names = screen.getByRole('listitem').all();
  // Without an author a person is shown as `Anonymous`; for the role `agent` the given author,
  // `Somebody`, gives way to the assistant's name.
  expect(names.map((one) => one.element().querySelector('bdi')?.textContent?.trim())).toEqual([
    'Anonymous',
    'Dovrane assistant',
  ]);

  const field = screen.getByRole('textbox', { name: 'New message' });
  const send = screen.getByRole('button', { name: 'Send' });
  await field.fill('  ');
  await expect.element(send).toBeDisabled();
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(postChat).not.toHaveBeenCalled();
  // Enter alone breaks the line. The two blanks filled in before are not part of the message
  // expected next.
  await userEvent.keyboard('one{Enter}two{Control>}{Enter}{/Control}');
  expect(postChat).toHaveBeenCalledExactlyOnceWith('one\ntwo');
  await expect.element(field).toHaveValue('');

  await screen.rerender({ readOnly: true });
  await expect.element(field).toBeDisabled();
});
