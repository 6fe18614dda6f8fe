import { expect, it, vi } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { barActs, type PanelAct } from './panelAct.ts';
import { panelActsFor, type PanelActHandlers, type PanelActState } from './panelActs.ts';

const t: Translate = (...[key]) => key.replace(/^\w+\./, '');
const act = () => {};
const handlers: PanelActHandlers = {
  toggleVersions: act,
  toggleComments: act,
  togglePin: act,
  pickZone: act,
  reloadPage: act,
  editText: act,
  viewCode: act,
  play: act,
  share: act,
  download: act,
};
const stateOf = (state: Partial<PanelActState>): PanelActState => ({
  kind: 'document',
  primaryFile: 'plan.pdf',
  versionsOpen: false,
  commentsOpen: false,
  ...state,
});
const labelsOf = (acts: readonly { label: string }[] = []) => acts.map(({ label }) => label);

it.each<[Partial<PanelActState>, string, string]>([
  [{}, 'comments versions share', 'download formatWord'],
  [{ primaryFile: 'plan.docx' }, 'comments versions share', 'download formatPdf'],
  [{ primaryFile: 'sums.csv' }, 'comments versions share', 'download formatExcel'],
  [{ kind: 'image', primaryFile: 'map.png' }, 'comments versions share', 'download'],
  [{ kind: 'dvg', primaryFile: 'map.png' }, 'versions share', ''],
  [{ kind: 'video', primaryFile: null }, 'watch comments versions share', ''],
  [{ kind: 'audio', primaryFile: 'a.mp3' }, 'listen comments versions share', 'download'],
  [{ host: [{ label: 'comments' }] }, 'versions comments share', 'download formatWord'],
  [
    { pinned: false, host: [{ label: 'talk' }] },
    'comments versions pin talk share',
    'download formatWord',
  ],
  [
    { kind: 'html', pagePicking: false, pageText: true },
    'reloadPage viewCode editText commentZone comments versions share',
    '',
  ],
])('%j comes with %s, and more ways to share: %s', (state, acts, items) => {
  const offered = panelActsFor(stateOf(state), t, handlers);
  expect(labelsOf(offered).join(' ')).toBe(acts);
  expect(labelsOf(offered.at(-1)?.items).join(' ')).toBe(items);
});

it('saves the file where nothing can be shared, and offers nothing that nobody carries out', () => {
  const { share: _, ...others } = handlers;
  const acts = panelActsFor(stateOf({}), t, others);
  expect(acts.at(-1)).toMatchObject({ label: 'download', tool: true });
  expect(acts.some(({ primary }) => primary)).toBe(false);
  expect(panelActsFor(stateOf({}), t, {})).toEqual([]);
});

it('puts what a view offers around the acts of the kind, and its main act in the place of theirs', () => {
  const onclick = vi.fn();
  const stage = {
    tools: [{ label: 'larger', onclick }],
    secondary: [{ label: 'next page', onclick }],
  };
  const plain = panelActsFor(stateOf({ stage }), t, handlers);
  expect(labelsOf(plain)).toEqual(['larger', 'comments', 'versions', 'share', 'next page']);

  const primary = { label: 'present', onclick };
  const acts = panelActsFor(stateOf({ stage: { ...stage, primary } }), t, handlers);
  expect(labelsOf(acts).slice(3).join(' ')).toBe('share download formatWord next page present');
  expect(acts.filter((one) => one.primary)).toMatchObject([primary]);
  expect(acts.find(({ label }) => label === 'share')).toMatchObject({ tool: true, pinned: true });
});

it('lays them out as tools, those that stay, the main act, and the menu', () => {
  const acts: PanelAct[] = [
    { label: 'menu' },
    { label: 'main', primary: true },
    { label: 'stays', tool: true, pinned: true },
    { label: 'undo', tool: true, keys: { key: 'z', shift: true } },
  ];
  expect(barActs(acts)).toMatchObject([
    { label: 'undo', compact: true, shortcut: expect.stringMatching(/Z$/) },
    { label: 'stays', compact: true, pinned: true },
    { label: 'main' },
    { label: 'menu', inMenu: true },
  ]);
});
