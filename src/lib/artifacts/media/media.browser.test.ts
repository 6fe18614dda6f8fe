import '@dovrane/ui/styles.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { StageControls } from '#lib/files/stageControls.ts';
import { speak } from '#lib/shell/testTexts.ts';
import MediaCredits from './MediaCredits.svelte';
import { readMediaManifest } from '../mediaManifest.ts';
import MediaView from './MediaView.svelte';
import SteadyImage from './SteadyImage.svelte';
import { readCaptions, segmentAt, timeLabel } from './transcript.ts';

beforeAll(() => speak('en'));

test('what is said is read without its marks, with its times', () => {
  const file = `WEBVTT - tides

NOTE 00:00.000 is no cue

opening
00:00:59.999 --> 01:02.000 align:start
<v Ada>Salt &amp; <i>water</i></v>
in two lines

1:01:02.500 --> 1:01:04.000\r
Late\r
`;
  const segments = readCaptions(file);
  expect(segments).toEqual([
    { index: 0, startMs: 59_999, text: 'Salt & water in two lines' },
    { index: 1, startMs: 3_662_500, text: 'Late' },
  ]);
  expect([59.9, 59.999, 4000].map((time) => segmentAt(segments, time))).toEqual([-1, 0, 1]);
  expect([59_999, 60_000, -5, null].map(timeLabel)).toEqual(['0:59', '1:00', '0:00', '—']);
});

test('a manifest counts whole or not at all', () => {
  const whole = {
    schema: 'media@1',
    kind: 'video',
    mediaType: 'video/webm',
    primaryFile: 'a.webm',
    attribution: { license: null, creator: '', provider: 'Archive' },
  };
  const read = (change: object) => readMediaManifest(JSON.stringify({ ...whole, ...change }));
  expect(read({})?.attribution).toMatchObject({ creator: undefined, provider: 'Archive' });
  const broken = [
    { schema: 'media@2' },
    { kind: 'film' },
    { attribution: { license: ' ' } },
    { attribution: { creator: 'Ada' } },
    { attribution: { license: null, modified: 'yes' } },
  ];
  expect(broken.map(read)).toEqual(broken.map(() => null));
  expect(readMediaManifest('{')).toBeNull();
});

test('only web addresses become links', async () => {
  const attribution = {
    creator: 'Ada',
    license: 'CC BY',
    licenseUrl: 'javascript:alert(1)',
    sourceUrl: 'https://example.org/a',
    provider: undefined,
    modified: true,
  };
  await render(MediaCredits, { kind: 'image', attribution, generated: true });
  const links = page.getByRole('link').elements();
  expect(links.map((link) => [link.textContent, link.getAttribute('href')])).toEqual([
    ['Source', 'https://example.org/a'],
  ]);
  await expect.element(page.getByText('Ada · CC BY · Source · Modified')).toBeVisible();
  await expect.element(page.getByText('Image made by AI')).toBeVisible();
});

test('a line without a time is read, not gone to, and the frame is told what can be done', async () => {
  const onControls = vi.fn<(controls: StageControls | null) => void>();
  const untimed = { index: 0, startMs: null, text: 'Somewhere' };
  const props = { src: '', kind: 'audio', label: 'a.mp3', onControls } as const;
  const { rerender, unmount } = await render(MediaView, { ...props, segments: [untimed] });
  const labels = () => {
    const { tools = [], secondary = [] } = onControls.mock.lastCall?.[0] ?? {};
    return [...tools, ...secondary].map(({ label }) => label);
  };
  await expect.element(page.getByRole('button', { name: '— Somewhere' })).toBeDisabled();
  expect(labels()).toEqual(['Read the text']);
  onControls.mock.lastCall?.[0]?.tools[0]?.onclick();
  await vi.waitFor(() => expect(onControls.mock.lastCall?.[0]?.tools[0]?.checked).toBe(true));

  await rerender({ segments: [{ ...untimed, startMs: 0 }], hasText: false });
  expect(labels()).toEqual(['Follow along']);
  await unmount();
  expect(onControls).toHaveBeenLastCalledWith(null);
});

test('a picture stays until the next one can be shown', async () => {
  const pictureOf = (colour: string) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="${colour}"/></svg>`)}`;
  const onfail = vi.fn();
  const first = pictureOf('red');
  const { container, rerender } = await render(SteadyImage, { src: first, alt: 'A map', onfail });
  const inSight = () =>
    [...container.querySelectorAll('img')].flatMap((picture) =>
      getComputedStyle(picture).visibility === 'visible' ? picture.src : [],
    );
  await rerender({ src: 'data:image/png,none' });
  await vi.waitFor(() => expect(onfail).toHaveBeenCalledOnce());
  expect(inSight()).toEqual([first]);
  await rerender({ src: pictureOf('blue') });
  await vi.waitFor(() => expect(inSight()).toEqual([pictureOf('blue')]));
});
