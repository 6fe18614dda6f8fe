import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { suspendStore } from '../../resume/suspendStore.svelte.ts';
import ShownBlocks from '../samples/ShownBlocks.svelte';

afterEach(() => {
  vi.unstubAllGlobals();
  suspendStore.hydrate(null, '');
});

/** The colours that cover a hundredth of a canvas or more. */
function coloursOf(canvas: HTMLCanvasElement): string[] {
  const { width, height } = canvas;
  const { data = [] } = canvas.getContext('2d')?.getImageData(0, 0, width, height) ?? {};
  const counts = new Map<string, number>();
  for (let at = 0; at < data.length; at += 4) {
    const colour = data.slice(at, at + 4).join(' ');
    counts.set(colour, (counts.get(colour) ?? 0) + 1);
  }
  return [...counts].flatMap(([colour, count]) => (count * 100 > width * height ? [colour] : []));
}

test('a chart is drawn in the colours of its theme, and read as a table', async () => {
  const props = {
    title: 'Rain',
    cats: ['May', 'June'],
    series: [{ name: 'Lyon', vals: [7, '9'] }],
  };
  const blocks = [
    { type: 'chart', props },
    { type: 'chart', props: { series: [{ vals: ['', 'much'] }] } },
  ];
  const shown = await render(ShownBlocks, { blocks, theme: 'corporate' });
  const [canvas, ...others] = shown.container.querySelectorAll('canvas');
  if (!canvas) throw new Error('Nothing is drawn');
  expect(others).toEqual([]);
  await expect.poll(() => coloursOf(canvas).length).toBe(2);
  const light = coloursOf(canvas);
  await expect
    .element(shown.getByRole('table', { name: 'Rain' }))
    .toHaveTextContent('RainLyonMay7June9');
  await expect.element(shown.getByText('No data to display')).toBeVisible();

  await shown.rerender({ blocks, theme: 'midnight' });
  await expect.poll(() => coloursOf(canvas)).not.toEqual(light);
  expect(coloursOf(canvas)).toHaveLength(2);
});

test('a diagram is drawn without what its text would run, and a broken one can be read', async () => {
  const source = `flowchart LR
  A["<img src=x>Rain"] --> B[Sea]
  click A "javascript:alert(1)"`;
  const shown = await render(ShownBlocks, {
    blocks: [
      { type: 'mermaid_diagram', props: { source, caption: 'The way of the water' } },
      { type: 'mermaid_diagram', props: { source, caption: 'Once more' } },
      { type: 'mermaid_diagram', props: { kind: 'flowchart', source: 'flow of words' } },
    ],
  });
  const drawing = shown.getByRole('img', { name: 'The way of the water' });
  await expect.element(drawing).toHaveTextContent('<img src=x>RainSea');
  await expect.element(shown.getByRole('img', { name: 'Once more' })).toBeVisible();
  expect(shown.container.querySelector('img, a, foreignObject')).toBeNull();
  const ids = [...shown.container.querySelectorAll('[id]')].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  await expect.element(shown.getByText('Diagram unavailable (flowchart).')).toBeVisible();
  await expect.element(shown.getByText('flow of words')).toBeVisible();
});

test('a platform that wants statements hears once that a section was read', async () => {
  const sendAllowed = vi.fn().mockResolvedValue(true);
  const launch = { activityId: 'https://school.example/rivers' };
  vi.stubGlobal('DovraneXapi', { ready: Promise.resolve(true), launch, sendAllowed });
  suspendStore.hydrate(null, 'water');
  const blocks = [{ type: 'xapi_event', props: { verb: 'experienced', label: 'Rivers' } }];
  for (let visit = 0; visit < 2; visit += 1) {
    const shown = await render(ShownBlocks, { blocks });
    await expect.poll(() => sendAllowed.mock.calls.length).toBe(1);
    await shown.unmount();
  }
  expect(sendAllowed).toHaveBeenCalledWith({
    verb: { id: 'http://adlnet.gov/expapi/verbs/experienced' },
    object: {
      id: 'https://school.example/rivers/water/s1-b0',
      objectType: 'Activity',
      definition: { name: { und: 'Rivers' } },
    },
  });
});
