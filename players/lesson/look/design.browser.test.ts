import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { THEMES } from '@dovrane/engines/themes/themes.ts';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { FULL } from '../blocks/samples/everyLook.ts';
import FlowPlayer from '../FlowPlayer.svelte';
import { applyTheme } from './applyTheme.ts';

const lesson = readLesson({
  title: 'Rivers',
  meta: { navMode: 'scroll' },
  sections: [
    { title: 'Spring', blocks: [] },
    {
      title: 'Sea',
      blocks: Object.entries({
        ...FULL,
        mcq: { question: 'Where to?', options: [{ text: 'Down', correct: true }, { text: 'Up' }] },
      }).map(([type, props]) => ({ type, props })),
    },
  ],
});

/** All that themes of ours say of how things are built, by the attributes that tell it to styles. */
function valuesOfAttributes(): [name: string, values: string[]][] {
  const element = document.createElement('div');
  const found = new Map<string, Set<string>>();
  for (const id of Object.keys(THEMES)) {
    applyTheme(element, id);
    for (const { name, value } of element.attributes) {
      if (name.startsWith('data-dv-') && name !== 'data-dv-theme')
        found.set(name, (found.get(name) ?? new Set()).add(value));
    }
  }
  return [...found].map(([name, values]) => [name, [...values]]);
}

const SEEN = [
  'width height padding border border-radius box-shadow background-color color',
  'filter text-align text-transform letter-spacing font-size line-height',
].flatMap((names) => names.split(' '));

const drawnIn = (root: Element): string =>
  [...root.querySelectorAll('*')]
    .flatMap((element) => [undefined, '::after'].map((part) => getComputedStyle(element, part)))
    .map((style) => SEEN.map((name) => style.getPropertyValue(name)).join())
    .join('\n');

test('each way in which a theme can be built is seen in a lesson', async () => {
  if (!lesson) throw new Error('The sample is no lesson');
  await page.viewport(1000, 800);
  const { container } = await render(FlowPlayer, { lesson });
  const root = container.querySelector('.dv-lesson');
  if (!root) throw new Error('Nothing is drawn');
  await expect.poll(() => root.querySelectorAll('.dv-block').length).toBeGreaterThan(20);
  const attributes = valuesOfAttributes();
  expect(attributes).toHaveLength(16);
  const alike = attributes.filter(([name, values]) => {
    const usual = root.getAttribute(name) ?? '';
    const looks = values.map((value) => {
      root.setAttribute(name, value);
      return drawnIn(root);
    });
    root.setAttribute(name, usual);
    return values.length < 2 || new Set(looks).size < values.length;
  });
  expect(alike).toEqual([]);
});
