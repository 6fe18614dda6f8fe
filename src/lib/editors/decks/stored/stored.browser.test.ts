import { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sourceOf, toDvo } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { expect, test } from 'vitest';
import { sourceFile } from '#lib/bridge/wire/deckFiles.ts';
import { openStoredDeck, openThumbnails } from './openThumbnails.ts';

const text = (words: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="2" name="Words"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="0" y="0"/><a:ext cx="4000000" cy="900000"/></a:xfrm></p:spPr>` +
  `<p:txBody><a:bodyPr/><a:p><a:r><a:t>${words}</a:t></a:r></a:p></p:txBody></p:sp>`;

/** As it is stored, and the file that lies beside it. */
async function storedDeck() {
  await loadTogether();
  const slides = ['Bees', 'Honey'].map((words) => slide(text(words)));
  using deck = new OpenDeck(deckOf({ size: [8_000_000, 4_000_000], slides }));
  const { sha256, bytes } = await sourceOf(deck);
  return { dvo: toDvo(deck), source: [sourceFile(sha256), bytes.slice()] as const };
}

test('a stored deck is drawn slide by slide, until it is let go', async () => {
  const { dvo, source } = await storedDeck();
  const files = new Map([['current/presentation.dvo', dvo], source]);
  const deck = await openStoredDeck(async (path) => files.get(path) ?? null);
  if (!deck) expect.unreachable();
  expect([deck.slideCount, deck.aspect, deck.captionOf(1)]).toEqual([2, 2, 'Honey']);
  const canvas = document.createElement('canvas');
  expect(await deck.draw(canvas, 1, 400)).toEqual({ ok: true });
  const { width, height } = canvas;
  expect([width, height]).toEqual([400 * devicePixelRatio, 200 * devicePixelRatio]);
  const pixels = canvas.getContext('2d')?.getImageData(0, 0, width, height).data ?? [];
  expect(pixels.some((part) => part < 128)).toBe(true);
  expect(await deck.draw(canvas, 2, 400)).toEqual({ ok: false, reason: 'out-of-range' });
  const late = deck.draw(canvas, 0, 400);
  deck.free();
  deck.free();
  expect([await late, deck.captionOf(1)]).toEqual([{ ok: false, reason: 'out-of-range' }, '']);
  expect(await openStoredDeck(async () => null)).toBeNull();
});

test('a version whose slides were only laid out is drawn as well', async () => {
  const objects = [{ id: 'a', type: 'text', props: { content: '# Bees', fontSize: 80 } }];
  const composition = new TextEncoder().encode(JSON.stringify({ slides: [{ objects }] }));
  const files = new Map([['current/presentation.json', composition]]);
  const deck = await openStoredDeck(async (path) => files.get(path) ?? null);
  expect([deck?.slideCount, deck?.captionOf(0)]).toEqual([1, 'Bees']);
  expect(await deck?.draw(document.createElement('canvas'), 0, 400)).toEqual({ ok: true });
  deck?.free();
});

test('one of a newer program and a damaged one are refused in words', async () => {
  const { dvo } = await storedDeck();
  const newer = dvo.with(5, 1);
  await expect(openThumbnails(newer)).rejects.toMatchObject({
    reason: 'newer-minor',
    message: 'thumbnails refused (newer-minor): the deck is at minor 1, this core reads 0',
  });
  await expect(openThumbnails(dvo.slice(0, 60))).rejects.toMatchObject({ reason: 'unreadable' });
});
