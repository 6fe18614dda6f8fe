import '@dovrane/ui/styles.css';
import { blockOf } from '@dovrane/engines/lessons/blocks/block.ts';
import { EVERY_KIND } from '@dovrane/engines/lessons/kinds/samples/everyKind.ts';
import { fetchTexts } from '@dovrane/ui/languages/lookup.ts';
import { DEFAULT_LOCALE } from '@dovrane/ui/languages/locale.ts';
import axe from 'axe-core';
import { beforeAll, expect, test } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { blockTexts } from '../words/blocks/editorI18n.ts';
import InteractiveBlockView from './InteractiveBlockView.svelte';

beforeAll(() => fetchTexts(DEFAULT_LOCALE, blockTexts));

test.each([
  ['to be worked with', { previewMode: true }],
  ['on the canvas of its author', { showAnswers: true }],
])('every kind can be read by everybody %s, also before anything is written', async (_, how) => {
  for (const [kind, members] of Object.entries(EVERY_KIND)) {
    for (const stored of [members, {}]) {
      const block = blockOf({ ...stored, id: `${kind}${Object.keys(stored).length}`, kind });
      const o = { ...block, x: 0, y: 0, w: 1, h: 1 };
      await render(InteractiveBlockView, { o, flow: true, ...how });
    }
  }
  const drawn = [...document.querySelectorAll<HTMLElement>('.ib')];
  expect(drawn).toHaveLength(2 * Object.keys(EVERY_KIND).length);
  expect(drawn.filter(({ offsetHeight }) => offsetHeight === 0)).toEqual([]);
  const { violations } = await axe.run('.ib');
  expect(violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)])).toEqual([]);
});
