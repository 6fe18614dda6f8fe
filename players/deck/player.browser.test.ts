import type { DeckSnapshot, SnapshotSlide } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import '@dovrane/ui/styles.css';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import DeckPlayerModal from './DeckPlayerModal.svelte';
import type { PlayerDeckSource } from './playerDeckSource.ts';
import { pptxSource } from './pptxSource.ts';

const [WIDTH, HEIGHT] = [1600, 900];

function sourceOf(slides: Partial<SnapshotSlide>[], files: Record<string, string> = {}) {
  const deck: DeckSnapshot = {
    cx: WIDTH,
    cy: HEIGHT,
    aspect: HEIGHT / WIDTH,
    slides: slides.map((one, at) => ({
      scene: { shapes: [] },
      uid: `u${at}`,
      notes: '',
      anims: [],
      blocks: [],
      ...one,
    })),
    fonts: [],
    chapters: [],
    vars: [],
    events: [],
    design: null,
  };
  const assetBytes = vi.fn<PlayerDeckSource['assetBytes']>(async (name) => {
    const text = files[name];
    return text === undefined ? null : new TextEncoder().encode(text);
  });
  return { deckJson: async () => JSON.stringify(deck), assetBytes } satisfies PlayerDeckSource;
}

const box = { x: 200, y: 200, w: 400, h: 200 };
const shown = (number: number, count: number) => page.getByText(`Slide ${number} of ${count}`);

test('a deck plays through by key, press and link, and what has not come is not there', async () => {
  const onclose = vi.fn();
  const shapes = [
    { id: 1, paras: [[{ t: 'Welcome' }]], ...box },
    {
      id: 2,
      alt: 'To the end',
      link: { goto: 'u2' },
      fill: [255, 0, 0] as [number, number, number],
      ...box,
    },
  ];
  const source = sourceOf([
    { scene: { shapes }, anims: [{ spid: 2, id: 1, cls: 0, dur: 1 }], notes: 'Say hello.' },
    { scene: { shapes: [] } },
    { scene: { shapes: [{ id: 1, link: { url: 'https://example.org/' }, alt: 'More', ...box }] } },
  ]);
  await render(DeckPlayerModal, { locale: 'en', source, onclose });
  await expect.element(shown(1, 3)).toBeInTheDocument();
  await expect.element(page.getByText('Welcome')).toBeInTheDocument();
  const link = page.getByRole('button', { name: 'To the end' });
  expect(link.query()).toBeNull();

  await userEvent.keyboard('s');
  await expect.element(page.getByText('Say hello.')).toBeVisible();
  await userEvent.keyboard('s ');
  await link.click();
  await expect.element(shown(3, 3)).toBeInTheDocument();
  await expect
    .element(page.getByRole('link', { name: /More/ }))
    .toHaveAttribute('href', 'https://example.org/');
  await userEvent.keyboard('{ArrowLeft}');
  await expect.element(shown(2, 3)).toBeInTheDocument();
  await page.getByRole('dialog').click({ position: { x: 5, y: 5 } });
  await expect.element(shown(3, 3)).toBeInTheDocument();
  expect(onclose).not.toHaveBeenCalled();
  await userEvent.keyboard('{Escape}');
  expect(onclose).toHaveBeenCalledOnce();
});

/** A second of near silence. */
const SOUND = `RIFF${'\x24\x40\0\0'}WAVEfmt ${'\x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0\x01\0\x08\0'}data${'\0\x40\0\0'}${'\x7f'.repeat(0x4000)}`;

test('films and sounds are read when somebody wants them, and go with their slide', async () => {
  const film = {
    id: 1,
    name: 'Our year',
    media: { kind: 'video' as const, file: 'year.mp4' },
    ...box,
  };
  const place = { ...box, x: 900 };
  const sound = {
    id: 2,
    name: 'The sea',
    media: { kind: 'audio' as const, file: 'sea.wav' },
    ...place,
  };
  const source = sourceOf([{ scene: { shapes: [film, sound] } }, {}], { 'sea.wav': SOUND });
  await render(DeckPlayerModal, { locale: 'en', source });
  const sign = page.getByRole('button', { name: 'The sea' });
  await expect.element(sign).toBeInTheDocument();
  expect(source.assetBytes).not.toHaveBeenCalled();
  await sign.click();
  await expect.poll(() => document.querySelector('audio')?.currentTime).toBeGreaterThan(0);
  await page.getByRole('button', { name: 'Our year' }).click();
  await expect.element(page.getByRole('alert')).toBeVisible();
  expect(document.querySelector('audio')).toBeNull();
  await userEvent.keyboard('{PageDown}');
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument();
});

test('within a course, a deck goes on where it was left', async () => {
  const told: unknown[] = [];
  const note = (what: unknown) => void told.push(what);
  const course = {
    connected: true,
    state: { lastLocation: '1', lessonState: { score: 3, results: {} } },
    setLocation: note,
    setProgress: note,
    suspend: note,
    completed: () => note('completed'),
    commit: () => note('commit'),
  };
  vi.stubGlobal('DovraneCourse', course);
  await render(DeckPlayerModal, { locale: 'en', source: sourceOf([{}, {}, {}]) });
  await expect.element(shown(2, 3)).toBeInTheDocument();
  // What was earned elsewhere is kept.
  const kept = { score: 3, results: {} };
  expect(told.splice(0)).toEqual([kept, '1', 2 / 3, 'commit']);
  await page.getByRole('button', { name: 'Next slide' }).click();
  await expect.poll(() => told).toEqual([kept, '2', 1, 'completed', 'commit']);
  vi.unstubAllGlobals();
});

test('the first slide is seen while the rest is read, and keys pressed meanwhile count', async () => {
  const ground = {
    id: 1,
    x: 0,
    y: 0,
    w: WIDTH,
    h: HEIGHT,
    fill: [255, 0, 0] as [number, number, number],
  };
  const first = { scene: { shapes: [ground] } };
  const whole = Promise.withResolvers<string>();
  const source = {
    ...sourceOf([]),
    deckJson: () => whole.promise,
    beginning: sourceOf([first]),
  };
  await render(DeckPlayerModal, { locale: 'en', source });
  const middle = () => {
    const canvas = document.querySelector('dialog canvas');
    if (!(canvas instanceof HTMLCanvasElement)) return undefined;
    const { width, height } = canvas;
    return canvas
      .getContext('2d')
      ?.getImageData(width / 2, height / 2, 1, 1)
      .data.join(' ');
  };
  await expect.poll(middle).toBe('255 0 0 255');
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{ArrowLeft}');
  whole.resolve(await sourceOf([first, {}, {}]).deckJson());
  await expect.element(shown(2, 3)).toBeInTheDocument();
});

test('what is no deck says so, and can be left', async () => {
  const onclose = vi.fn();
  const source = { deckJson: async () => 'nothing', assetBytes: async () => null };
  await render(DeckPlayerModal, { locale: 'en', source, onclose });
  await expect.element(page.getByRole('alert')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  expect(onclose).toHaveBeenCalledOnce();
});

test('the file of an office program is a deck to play; another file is refused', async () => {
  const shape =
    '<p:sp><p:nvSpPr><p:cNvPr id="4" name="Title"/></p:nvSpPr><p:spPr/><p:txBody><a:p><a:r><a:t>Plans</a:t></a:r></a:p></p:txBody></p:sp>';
  const source = await pptxSource(deckOf({ slides: [slide(shape), slide(shape)] }));
  const beginning: DeckSnapshot = JSON.parse((await source.beginning?.deckJson()) ?? '');
  expect(beginning.slides).toHaveLength(1);
  const deck: DeckSnapshot = JSON.parse(await source.deckJson());
  expect(deck.slides).toHaveLength(2);
  expect(deck.slides[0]?.scene.shapes[0]?.paras?.[0]?.[0]?.t).toBe('Plans');
  expect(await source.assetBytes('none.png')).toBeNull();
  await expect(pptxSource(new Uint8Array(100))).rejects.toThrow('not-a-zip');
});
