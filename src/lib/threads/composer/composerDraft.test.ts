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
  drafts.state.offline = true;
  await desk.read();
  expect(desk.text).toBe('A plan for the garden');
  drafts.state.offline = false;

  const sent = phone.take();
  expect(sent).toMatchObject({ text: 'A plan for the garden' });
  const draftEtag = await sent.draftEtag;
  await drafts.say(KEY, sent, draftEtag);
  sent.arrived(draftEtag);
  // Typed on where the words still stand, they are not sent twice.
  desk.text += ' and the balcony';
  await desk.read();
  expect(desk.text).toBe('and the balcony');
});

test('words stored without an answer stand there once, also on a page that was reloaded since', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  composer.text = 'Bread';
  await aWhile();
  drafts.state.deaf = 'to writes';
  composer.text = 'Bread and milk';
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('Bread and milk');
  composer.text = 'Bread, jam and milk';
  const reloaded = drafts.openPage().of(KEY);
  drafts.state.deaf = false;
  await reloaded.read();
  expect(reloaded.text).toBe('Bread, jam and milk');
});

test('words that are sent again after all are the same message', async () => {
  const composer = await openComposer(testDrafts());
  composer.text = 'Hello ';
  const first = composer.take();
  first.comeBack();
  expect(composer.text).toBe('Hello');
  const again = composer.take();
  expect(again.id).toBe(first.id);
  again.arrived();
  composer.text = 'Hello';
  expect(composer.take().id).not.toBe(first.id);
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

test('words that were refused are back at once, in their order and before what was typed since', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  const sent = ['One', 'Two'].map((text) => {
    composer.text = text;
    return composer.take();
  });
  composer.text = 'Three';
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('Three');
  for (const words of sent) words.comeBack();
  expect(composer.text).toBe('One\n\nTwo\n\nThree');
  await aWhile();
  expect(drafts.textOf(KEY)).toBe('One\n\nTwo\n\nThree');
});

test('words written without a connection outlive the page, and are stored when it is back', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  composer.text = 'Before';
  await aWhile();
  drafts.state.offline = true;
  // Nobody says that the page is left: the person looks at another one, which reloads.
  composer.text = 'Below the mountain';

  const reloaded = await openComposer(drafts);
  expect(reloaded.text).toBe('Below the mountain');
  drafts.state.offline = false;
  await reloaded.save();
  expect(drafts.textOf(KEY)).toBe('Below the mountain');
  reloaded.text = '';
  await aWhile();
  expect((await openComposer(drafts)).text).toBe('');
});

test.each([
  { arrived: true, left: '' },
  { arrived: false, left: 'On their way' },
])('a page that is reloaded before an answer comes: $arrived', async ({ arrived, left }) => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  composer.text = 'On their way';
  const { id } = composer.take();
  await composer.save(true);
  const reloaded = await openComposer(drafts);
  reloaded.recover((known) => arrived && known === id);
  expect(reloaded.text).toBe(left);
  await aWhile();
  expect((await openComposer(drafts)).text).toBe(left);
});

test('a field that was cleared while no answer came stays empty', async () => {
  const drafts = testDrafts();
  const composer = await openComposer(drafts);
  drafts.state.deaf = 'to writes';
  composer.text = 'Old';
  await aWhile();
  // It is stored, but no answer has said so.
  expect(drafts.textOf(KEY)).toBe('Old');
  composer.text = 'New';
  drafts.state.deaf = false;
  await composer.read();
  expect(composer.text).toBe('New');
  composer.text = '';
  await composer.read();
  expect(composer.text).toBe('');
});

test('two windows that write at once lose no word of either', async () => {
  const drafts = testDrafts();
  const [one, other] = [await openComposer(drafts), await openComposer(drafts)];
  one.text = 'Bread';
  await aWhile();
  await other.read();
  drafts.state.offline = true;
  one.text += ' with seeds';
  other.text += ' and butter';
  await aWhile();
  drafts.state.offline = false;
  await Promise.all([one.save(), other.save()]);
  await one.read();
  expect([one.text, other.text]).toEqual(Array(2).fill('Bread with seeds\n\nand butter'));
  one.text = one.text.replace('Bread', 'Rolls');
  other.text += ', please';
  await one.save();
  await other.save();
  expect(drafts.textOf(KEY)).toBe('Rolls with seeds\n\nand butter, please');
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
