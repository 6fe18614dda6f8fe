import { readComposition } from '@dovrane/engines/deck/composition/readComposition.ts';
import { everyKind } from '@dovrane/engines/deck/composition/samples/everyKind.ts';
import { corporate } from '@dovrane/engines/themes/themes.ts';
import '@dovrane/ui/styles.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import PlayedSlide from './PlayedSlide.svelte';
import { SlidePlay } from './slidePlay.svelte.ts';
import StaticSlideView from './StaticSlideView.svelte';

beforeAll(() => speak('en'));

function read(...objects: object[]) {
  const [slide] = readComposition({ slides: [{ id: 'one', objects }] }, () => {}).slides;
  return slide ?? expect.fail();
}

async function playing(...objects: object[]) {
  const play = new SlidePlay([read(...objects)]);
  const told = vi.fn<typeof play.runtime.dispatchElementEvent>();
  const { runtime } = play;
  vi.spyOn(play, 'runtime', 'get').mockReturnValue({ ...runtime, dispatchElementEvent: told });
  const canvas = { w: 1920, h: 1080 };
  const { container } = await render(PlayedSlide, { play, theme: corporate, canvas });
  const events = () => told.mock.calls.map(([id, event]) => `${id} ${event}`);
  return { play, told, events, container };
}

const button = (name: string | RegExp) => page.getByRole('button', { name });

test('a slide is laid out once, and as large as its place allows', async () => {
  const { container } = await render(StaticSlideView, { slide: read(...everyKind.objects) });
  const canvas = container.querySelector('.dv-canvas') ?? expect.fail();
  for (const [width, height, shown] of [
    [960, 600, [960, 540]],
    [960, 270, [480, 270]],
  ] as const) {
    Object.assign(container.style, { width: `${width}px`, height: `${height}px` });
    const box = canvas.getBoundingClientRect();
    expect([box.width, box.height].map(Math.round)).toEqual(shown);
    expect([canvas.clientWidth, canvas.clientHeight]).toEqual([1920, 1080]);
  }
  const drawn = [...container.querySelectorAll('[data-object-id]')].map(
    (one) => one instanceof HTMLElement && one.dataset['objectId'],
  );
  // The picture is seen through its clip shape.
  expect(drawn.toSorted()).toEqual([...everyKind.objects.map(({ id }) => id), 'inside'].toSorted());
});

test("nothing of a stranger's file runs, reaches its host or goes round in circles", async () => {
  const host = 'https://stranger.example';
  const panel = (id: string, targetId: string) => ({
    id,
    type: 'panel',
    props: { children: [{ id: `${id}-clip`, type: 'clip_shape', props: { targetId } }] },
  });
  const { container } = await playing(
    {
      type: 'text',
      id: 'words',
      props: {
        content: `<img src="${host}/a" onerror="window.ran = 1"><script>window.ran = 1</script><b onclick="x">Bees</b>`,
        color: 'red; position: fixed',
        backgroundColor: `URL(${host}/b)`,
        textShadow: `0 0 1px u\\72l(${host}/c)`,
      },
    },
    {
      type: 'image',
      id: 'picture',
      props: { image: { value: `${host}/d.png`, lqip: `${host}/e` } },
    },
    { type: 'background', props: { variant: 'pattern', pattern: `//stranger.example/f` } },
    { type: 'video', props: { video: `${host}/g.mp4` } },
    { type: 'video', props: { video: 'https://youtu.be/abc' } },
    { type: 'audio', props: { audio: `${host}/h.mp3` } },
    { type: 'embed', props: { url: 'https://www.youtube.com/embed/abc' } },
    { type: 'icon', props: { glyph: { body: '<script>window.ran = 1</script>' } } },
    panel('a', 'b'),
    panel('b', 'a'),
    panel('c', 'c'),
  );
  await expect.element(page.getByText('Bees')).toBeVisible();
  await expect.element(page.getByRole('link', { name: `${host}/g.mp4` })).toBeVisible();
  expect(container.querySelectorAll('script, iframe, [onclick], img')).toHaveLength(0);
  const words = container.querySelector('[data-object-id="words"] > div') ?? expect.fail();
  const { position, backgroundImage, textShadow } = getComputedStyle(words);
  expect([position, backgroundImage, textShadow]).toEqual(['static', 'none', 'none']);
  expect(Reflect.get(window, 'ran')).toBeUndefined();
  const asked = performance.getEntriesByType('resource').map(({ name }) => new URL(name).host);
  expect(new Set(asked)).toEqual(new Set([location.host]));
});

test('an item of an accordion opens when its body is shown', async () => {
  const item = (index: number, y: number, h: number) => [
    { id: `frame${index}`, type: 'shape', y, h, reflow: { group: 'a', index, role: 'frame' } },
    {
      id: `sign${index}`,
      type: 'text',
      y,
      h: 60,
      reflow: { group: 'a', index, role: 'header', affordance: { open: 'Less', closed: 'More' } },
    },
    {
      id: `body${index}`,
      type: 'panel',
      y: y + 60,
      h: 200,
      visible: index === 0,
      reflow: { group: 'a', index, role: 'panel' },
    },
  ];
  const { play, container } = await playing(...item(0, 0, 260), ...item(1, 280, 60));
  const tall = (id: string) =>
    container.querySelector<HTMLElement>(`[data-object-id="${id}"]`)?.style.height;
  expect([tall('frame0'), tall('frame1'), tall('body1')]).toEqual(['260px', '60px', undefined]);
  play.state.visibilityOverrides.set('body0', false).set('body1', true);
  await expect
    .poll(() => [tall('frame0'), tall('frame1'), tall('body1')])
    .toEqual(['60px', '260px', '200px']);
  expect(container.querySelector('[data-object-id="sign1"]')?.textContent.trim()).toBe('Less');
});

test('a statement is judged, tried again, and found answered by who comes back', async () => {
  const question = {
    id: 'q',
    type: 'true_false',
    props: { correct: true, points: 3, allowRetry: true, maxAttempts: 2, persistAnswers: true },
  };
  const { play, told, events } = await playing(question);
  await expect.element(button('Check')).toBeDisabled();
  await button('False').click();
  await button('Check').click();
  expect(events()).toEqual(['q incorrect', 'q validated', 'q complete']);
  expect(told.mock.calls[0]?.[2]).toEqual({ learnerResponse: 'false', correctResponse: 'true' });
  expect(play.state).toMatchObject({ score: 0, maxScore: 3, totalQuestions: 1 });

  await button(/Start again \(1\/2\)/).click();
  await expect.element(button('True')).toBeEnabled();
  await button('True').click();
  await button('Check').click();
  await expect.element(page.getByRole('status').getByText('Correct!')).toBeVisible();
  await expect.element(page.getByText('You have used all your attempts.')).toBeVisible();
  expect(play.state).toMatchObject({ score: 3, maxScore: 3, correctCount: 1 });

  play.round += 1;
  await expect.element(button('True Correct!')).toHaveClass('is-correct');
  await expect.element(page.getByRole('status').getByText('Correct!')).not.toBeInTheDocument();
  dispatchEvent(new CustomEvent('dv:reset-quiz'));
  await expect.element(button('True')).toBeEnabled();
  expect(play.state.interactions).toEqual([]);
});

test('things are put in order and into categories by keys alone', async () => {
  const items = ['egg', 'larva', 'pupa'].map((id) => ({ id, text: id }));
  const { told } = await playing(
    {
      id: 'order',
      type: 'drag_drop',
      h: 500,
      props: { variant: 'order', items, correctOrder: ['larva', 'egg', 'pupa'] },
    },
    {
      id: 'sort',
      type: 'drag_drop',
      y: 500,
      props: { items, points: 2, categories: [{ id: 'c', label: 'Moves', acceptIds: ['larva'] }] },
    },
  );
  const [order, sort] = ['order', 'sort'].map((id) => {
    const found = document.querySelector(`[data-object-id="${id}"]`);
    return page.elementLocator(found ?? expect.fail());
  });
  const enterAt = async (name: string | RegExp, within = order) => {
    const target = within?.getByRole('button', { name }).element();
    if (target instanceof HTMLElement) target.focus();
    await userEvent.keyboard('{Enter}');
  };
  await enterAt('2 larva');
  await enterAt('1 egg');
  await expect.element(button('1 larva')).toHaveFocus();
  await enterAt('Check');
  await enterAt('larva', sort);
  await enterAt(/^Moves/, sort);
  await enterAt('Check', sort);
  const answers = told.mock.calls.filter(([, event]) => event === 'correct');
  expect(answers.map(([id, , detail]) => [id, detail?.['learnerResponse']])).toEqual([
    ['order', 'larva[,]egg[,]pupa'],
    ['sort', 'larva.c'],
  ]);
});

test('what is taken up is put down by pressing, and a timer ends once', async () => {
  const { events } = await playing(
    {
      id: 'nectar',
      type: 'drag_source',
      w: 400,
      h: 200,
      props: { payload: 'nectar', variant: 'text' },
    },
    {
      id: 'comb',
      type: 'drop_zone',
      x: 500,
      w: 400,
      h: 200,
      props: { label: 'Comb', acceptPayloads: ['nectar'] },
    },
    {
      id: 'cell',
      type: 'drop_zone',
      x: 1000,
      w: 400,
      h: 200,
      props: { label: 'Cell', acceptPayloads: ['egg'] },
    },
    { id: 'clock', type: 'timer', y: 500, h: 200, props: { duration: 0.05 } },
  );
  for (const zone of ['Comb', 'Cell']) {
    await button('nectar').click();
    await button(zone).click();
  }
  await expect
    .poll(() => events().toSorted())
    .toEqual([
      'cell drop_failure',
      'clock complete',
      'comb drop_success',
      ...Array(2).fill('nectar drag_end'),
      ...Array(2).fill('nectar drag_start'),
    ]);
});

test('a sound tells how it goes on, and stops when it is told', async () => {
  const { events, container } = await playing({
    id: 'hum',
    type: 'audio',
    props: { audio: silence(3) },
  });
  await button('Play: Audio').click();
  await expect.poll(events).toContain('hum media.percent');
  const sound = container.querySelector('audio') ?? expect.fail();
  const say = (id: string) =>
    dispatchEvent(new CustomEvent('dv:playback', { detail: { id, command: 'stop' } }));
  say('another');
  expect(sound.paused).toBe(false);
  say('hum');
  expect([sound.paused, sound.currentTime]).toEqual([true, 0]);
});

/** A sound file of so many seconds. */
function silence(seconds: number): string {
  const rate = 8000;
  const size = seconds * rate;
  const head = new DataView(new ArrayBuffer(44));
  const words = { 0: 'RIFF', 8: 'WAVE', 12: 'fmt ', 36: 'data' };
  for (const [at, word] of Object.entries(words)) {
    for (let n = 0; n < 4; n += 1) head.setUint8(Number(at) + n, word.charCodeAt(n));
  }
  for (const [at, value] of [
    [4, 36 + size],
    [16, 16],
    [24, rate],
    [28, rate],
    [40, size],
  ] as const) {
    head.setUint32(at, value, true);
  }
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const) {
    head.setUint16(at, value, true);
  }
  return URL.createObjectURL(
    new Blob([head, new Uint8Array(size).fill(128)], { type: 'audio/wav' }),
  );
}
