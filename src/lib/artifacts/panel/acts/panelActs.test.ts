import { expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { panelActsFor, type PanelActState } from './panelActs.ts';

const t: Translate = (...[key]) => key.replace(/^\w+\./, '');
const act = () => {};
const handlers = { togglePin: act, play: act };
const labelsOf = (acts: readonly { label: string }[]) => acts.map(({ label }) => label).join(' ');

it.each<[Partial<PanelActState>, string, string]>([
  [{}, '', 'formatWord'],
  [{ primaryFile: 'plan.docx' }, '', 'formatPdf'],
  [{ primaryFile: 'sums.csv' }, '', 'formatExcel'],
  [{ kind: 'image', primaryFile: 'map.png' }, '', ''],
  [{ kind: 'video', primaryFile: null }, 'watch', ''],
  [{ kind: 'audio', primaryFile: 'a.mp3' }, 'listen', ''],
  [{ pinned: false, host: [{ label: 'talk' }] }, '', 'pin talk formatWord'],
  [
    {
      kind: 'video',
      stage: {
        tools: [{ label: 'read', onclick: act }],
        secondary: [{ label: 'follow', onclick: act }],
      },
    },
    'read watch',
    'follow',
  ],
])('%j comes with "%s", and with "%s" in its menu', (state, acts, more) => {
  const offered = panelActsFor(
    { kind: 'document', primaryFile: 'plan.pdf', ...state },
    t,
    handlers,
  );
  expect([labelsOf(offered.acts), labelsOf(offered.more)]).toEqual([acts, more]);
});
