import '@dovrane/ui/styles.css';
import axe from 'axe-core';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import { testMail } from './composer/testMail.svelte.ts';
import MailComposer from './MailComposer.svelte';
import type { MailDraft } from './mailDraft.ts';
import type { MailMessage } from './records.ts';

const MB = 1024 * 1024;
const ada = { id: '1', address: 'ada@x.ch', displayName: 'Ada' };

/** What the service answers, by the name of the channel. */
const answers: Record<string, (payload: never) => unknown> = {};
const invoke = vi.fn(async (channel: string, payload: unknown) =>
  answers[channel]?.(payload as never),
);
const asked = (channel: string) => invoke.mock.calls.filter(([name]) => name === channel);

beforeAll(() => speak('en'));
beforeEach(() => {
  answers['contacts:list'] = () => [];
  vi.stubGlobal('dovrane', { invoke, on: () => () => {}, platform: 'web' });
});
afterEach(() => {
  invoke.mockClear();
  vi.unstubAllGlobals();
});

async function compose(given: Partial<MailDraft> = {}, more: object = {}) {
  const mail = testMail(given);
  const onSend = vi.fn();
  const screen = await render(MailComposer, Object.assign(mail, { onSend, ...more }));
  return { mail, onSend, ...screen };
}

const field = (name: string) => page.getByRole('textbox', { name, exact: true });
const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
const fileOf = (size: number, name = 'a.txt') => new File([new Uint8Array(size)], name);

function drop(files: File[]): boolean {
  const dataTransfer = new DataTransfer();
  for (const file of files) dataTransfer.items.add(file);
  const target = document.querySelector('.composer');
  const over = new DragEvent('dragover', { dataTransfer, bubbles: true, cancelable: true });
  target?.dispatchEvent(over);
  target?.dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true }));
  return over.defaultPrevented;
}

test('a mail is addressed by contacts and by what is typed, and nobody is left out unseen', async () => {
  answers['contacts:list'] = ({ q }: { q: string }) => (q === 'ad' ? [ada] : []);
  const { mail, onSend } = await compose();
  await expect.element(field('To')).toHaveFocus();
  await userEvent.keyboard('ad');
  await page.getByRole('option', { name: /^Ada/ }).click();
  await userEvent.keyboard('bo@x.ch,Anna');
  expect(mail.to).toEqual(['Ada <ada@x.ch>', 'bo@x.ch']);
  expect(asked('contacts:list').map(([, payload]) => payload)).toContainEqual({
    q: 'ad',
    limit: 8,
  });

  // Whoever sends now meant Anna too.
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(mail.to.at(-1)).toBe('Anna');
  expect(onSend).not.toHaveBeenCalled();
  await expect.element(page.getByRole('status').getByText(/no valid address/)).toBeVisible();
  await userEvent.keyboard('{Backspace}');
  await expect.element(field('To')).toHaveValue('Anna');
  await field('To').fill('');
  await press('Remove bo@x.ch');
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect([mail.to, onSend.mock.calls.length]).toEqual([['Ada <ada@x.ch>'], 1]);
});

test('only the answer to what was typed last counts', async () => {
  const waiting: (() => void)[] = [];
  answers['contacts:list'] = ({ q }: { q: string }) =>
    new Promise((resolve) => {
      waiting.push(() => resolve([{ ...ada, displayName: `Found for ${q}` }]));
    });
  await compose();
  await userEvent.keyboard('a');
  await vi.waitFor(() => expect(waiting).toHaveLength(1));
  await userEvent.keyboard('d');
  await vi.waitFor(() => expect(waiting).toHaveLength(2));
  waiting[1]?.();
  await expect.element(page.getByRole('option', { name: /Found for ad/ })).toBeVisible();
  waiting[0]?.();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(page.getByRole('option').elements()).toHaveLength(1);
});

test('the text has both forms, and what others put in its place is shown', async () => {
  const { mail, onSend } = await compose({ to: ['a@x.ch'], html: '<p>Dear Ada</p>' });
  await userEvent.click(field('Message'));
  await userEvent.keyboard('{Control>}{End}{/Control}{Enter}{Enter}- one{Enter}two');
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(mail.text).toBe('Dear Ada\n\n- one\n- two');
  expect(mail.html).toBe(
    '<p>Dear Ada</p><p><br></p><ul><li><p>one</p></li><li><p>two</p></li></ul>',
  );
  expect(onSend).toHaveBeenCalledOnce();
  mail.html = '<p>Anew <a href="https://x.ch/a">here</a></p><script>top.ran=1</script>';
  await expect.element(field('Message')).toHaveTextContent('Anew here');
  await userEvent.click(field('Message'));
  await userEvent.keyboard('{Control>}a{/Control}{Delete}');
  expect([mail.text, mail.html]).toEqual(['', '']);
});

test('files come along up to 20 MB, each once, and a mail waits for them', async () => {
  let finish = () => {};
  const held = { sha256: 'h', name: 'held.pdf', mimeType: 'application/pdf', size: 19 * MB };
  answers['attachment:upload'] = async ({ name }: { name: string }) => {
    await new Promise<void>((resolve) => (finish = resolve));
    if (name === 'bad.txt') return { ok: false, error: 'The disk is full.' };
    return { ok: true, attachment: { sha256: 'n', name, mimeType: 'text/plain', size: MB } };
  };
  const { mail, onSend } = await compose(
    { to: ['a@x.ch'], attachments: [held] },
    { threadId: 't' },
  );
  drop([fileOf(2 * MB)]);
  await expect
    .element(page.getByText('A mail carries attachments of 21 MB at most.'))
    .toBeVisible();
  expect(asked('attachment:upload')).toEqual([]);

  drop([fileOf(MB - 9), fileOf(5, 'bad.txt'), fileOf(4, 'again.txt')]);
  await vi.waitFor(() => expect(asked('attachment:upload')).toHaveLength(1));
  await userEvent.click(field('Subject'));
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(onSend).not.toHaveBeenCalled();
  for (const count of [2, 3]) {
    finish();
    await vi.waitFor(() => expect(asked('attachment:upload')).toHaveLength(count));
  }
  finish();
  await expect.element(page.getByText(/The disk is full/)).toBeVisible();
  await vi.waitFor(() => expect(mail.attachments.map(({ sha256 }) => sha256)).toEqual(['h', 'n']));
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(onSend).toHaveBeenCalledOnce();
});

test('without a conversation nothing can be dropped', async () => {
  await compose();
  drop([fileOf(1)]);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(asked('attachment:upload')).toEqual([]);
});

test('things of the library are attached, and what cannot go says why', async () => {
  const made = (artifactId: string, kind: string, title: string) => ({
    artifactId,
    kind,
    title,
    createdAt: 1,
    updatedAt: null,
    mainFile: null,
  });
  answers['artifact:list'] = () => ({
    rows: [made('1', 'document', 'Report'), made('2', 'dvp', 'Deck'), made('3', 'repo', 'Code')],
  });
  answers['attachment:fromDovrane'] = () => ({
    ok: true,
    lines: [
      { artifactId: '1', attachment: { sha256: '1', name: 'a.pdf', mimeType: 'a/b', size: 1 } },
      { artifactId: '2', reason: 'storage_full' },
    ],
  });
  const { mail } = await compose();
  await press('Attach');
  await page.getByRole('menuitem', { name: 'From the library' }).click();
  await expect.element(page.getByRole('checkbox', { name: 'Code' })).toBeDisabled();
  await page.getByRole('checkbox', { name: 'Report' }).click();
  await page.getByRole('checkbox', { name: 'Deck' }).click();
  await press('Attach (2)');
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('Deck was not attached: your storage is full.');
  expect(mail.attachments).toHaveLength(1);
  expect(asked('attachment:fromDovrane')[0]?.[1]).toEqual({
    artifactIds: ['1', '2'],
    heldBytes: 0,
  });
});

test('of several windows one is open, and a folded one keeps what was written', async () => {
  const first = await compose({ layout: 'window', to: ['a@x.ch'], subject: 'First' });
  await userEvent.click(field('Message'));
  await userEvent.keyboard('Kept');
  await compose({ layout: 'window', subject: 'Second' });
  const heads = page.getByRole('button', { expanded: true });
  await expect.element(heads).toHaveTextContent('Second');
  await press('First');
  await expect.element(heads).toHaveTextContent('First');
  await expect.element(field('Message')).toHaveTextContent('Kept');
  // In the page again, it is the same text.
  first.mail.layout = 'inline';
  await expect.element(page.getByRole('region', { name: 'First' })).toBeVisible();
  expect(first.mail.text).toBe('Kept');
});

const original: MailMessage = {
  messageId: null,
  references: [],
  from: { name: 'Ada', address: 'ada@x.ch' },
  to: [],
  cc: [],
  date: 'Mon, 5 Jan 2026 10:00:00 +0100',
  subject: '',
  text: 'Words that were written before.\n'.repeat(MB / 32),
  html: null,
  attachments: [],
};

test.each([
  [360, 'inline'],
  [1440, 'inline'],
  [360, 'window'],
  [1440, 'window'],
] as const)('at %i px, everybody can use it: %s', async (width, layout) => {
  await page.viewport(width, 900);
  const file = { sha256: 'h', name: 'held.pdf', mimeType: 'application/pdf', size: 1 };
  const given = { layout, to: ['a@x.ch', 'Anna'], cc: ['b@x.ch'], attachments: [file] };
  const acts = { onDiscard() {}, onClose() {}, onReplyMode() {} };
  await compose(given, { ...acts, original: { ...original, text: 'Before' } });
  await press('Show the original message');
  const { violations } = await axe.run('.composer');
  expect(violations.map(({ id, nodes }) => [id, nodes.map(({ html }) => html)])).toEqual([]);
  expect(document.documentElement.scrollWidth).toBeLessThanOrEqual(width);
});

test('a letter stands there at once below a quoted mail of 1 MB', async () => {
  await compose({ to: ['a@x.ch'] }, { original });
  await press('Show the original message');
  await expect.element(page.getByText(/^Message from Ada/)).toBeVisible();
  await userEvent.click(field('Message'));
  const waits: number[] = [];
  addEventListener(
    'keydown',
    () => {
      const start = performance.now();
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel();
        // After the frame has been painted.
        port1.addEventListener('message', () => waits.push(performance.now() - start));
        port1.start();
        port2.postMessage(null);
      });
    },
    { capture: true },
  );
  for (const letter of 'a letter a day') await userEvent.keyboard(letter);
  await vi.waitFor(() => expect(waits).toHaveLength(14));
  const middle = waits.toSorted((one, other) => one - other)[7];
  expect(middle).toBeLessThan(50);
});
