import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testDrafts } from './testDrafts.ts';

const KEY = 'thread';

beforeEach(() => {
  vi.useFakeTimers();
  const kept = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const aWhile = () => vi.advanceTimersByTimeAsync(2000);

/** A page on which the composer is open, and has read its draft. */
async function openComposer(drafts: ReturnType<typeof testDrafts>) {
  const composer = drafts.openPage().of(KEY);
  await composer.read();
  return composer;
}

test('unsent words are found on another device, and gone there once they are sent', async () => {
  const drafts = testDrafts();
  const desk = await openComposer(drafts);
  desk.text = 'A plan for';
  desk.options = { calibre: 'max', permMode: 'askEdits', effort: null };
  await aWhile();
  const phone = await openComposer(drafts);
  expect(phone.text).toBe('A plan for');
  expect(phone.options).toMatchObject({ calibre: 'max', permMode: 'askEdits' });

  phone.text += ' the garden';
  await aWhile();
  // Whoever comes back to the desk finds what was written since.
  await desk.read();
  expect(desk.text).toBe('A plan for the garden');
  expect(await desk.sentTag()).toBe('2');
  desk.clear();
  await aWhile();
  expect(drafts.textOf(KEY)).toBeUndefined();
  drafts.state.offline = true;
  await phone.read();
  expect(phone.text).toBe('A plan for the garden');
  drafts.state.offline = false;
  await phone.read();
  expect(phone.text).toBe('');
});

test('a draft that went with its message is not removed once more', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  composer.text = 'Sent';
  await aWhile();
  const tag = await composer.sentTag();
  composer.clear();
  composer.forgetSent(tag);
  await aWhile();
  // Nobody has told this service of the message, so it would remove what it is asked to.
  expect(drafts.textOf(KEY)).toBe('Sent');
});

test('words typed before the draft has come follow it', async () => {
  const drafts = testDrafts();
  (await openComposer(drafts)).text = 'Stored';
  await aWhile();
  const composer = drafts.openPage().of(KEY);
  const reading = composer.read();
  composer.text = 'typed';
  await reading;
  expect(composer.text).toBe('Stored\n\ntyped');
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('Stored\n\ntyped');
});

test('words that were refused are back at once, before what was typed since, and stay', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  composer.text = 'Refused';
  await aWhile();
  composer.clear();
  // The stored draft is being removed when the refusal comes.
  void composer.save();
  composer.putBack({ text: 'Refused' });
  expect(composer.text).toBe('Refused');
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('Refused');
  composer.clear();
  await aWhile();
  composer.text = 'Next';
  composer.putBack({ text: 'Refused' });
  expect(composer.text).toBe('Refused\n\nNext');
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('Refused\n\nNext');
});

test('words written without a connection outlive the page, and are stored when it is back', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  drafts.state.offline = true;
  composer.text = 'In the tunnel';
  await aWhile();
  await composer.save(true);

  const reloaded = await openComposer(drafts);
  expect(reloaded.text).toBe('In the tunnel');
  drafts.state.offline = false;
  await reloaded.save();
  expect(drafts.textOf(KEY)).toBe('In the tunnel');
  reloaded.clear();
  await aWhile();
  expect((await openComposer(drafts)).text).toBe('');
});

test('a page that closes at once adds its words to a draft that it never saw', async () => {
  const drafts = testDrafts();
  (await openComposer(drafts)).text = 'From the desk';
  await aWhile();
  const phone = drafts.openPage();
  phone.of(KEY).text = 'on the way';
  phone.save(true);
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('From the desk\n\non the way');
});

test('a page that is somebody else’s now stores nothing of what was written there', async () => {
  const drafts = testDrafts();
  const page = drafts.openPage();
  page.of(KEY).text = 'Private';
  page.forget();
  await page.save(true);
  await aWhile();
  expect(drafts.textOf(KEY)).toBeUndefined();
  expect(drafts.openPage().of(KEY).text).toBe('');
});

test('another composer starts with the settings last chosen, and keeps its own', () => {
  const page = testDrafts().openPage();
  page.of('one').options = { calibre: 'nano', permMode: null, effort: 'high' };
  expect(page.of('two').options).toMatchObject({ calibre: 'nano', effort: 'high' });
  page.of('two').options = { calibre: 'max', permMode: null, effort: null };
  expect(page.of('one').options.calibre).toBe('nano');
});
