import { beforeAll, expect, it } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { viewerChrome, type BarHost, type StageAbilities } from './viewerChrome.ts';

beforeAll(() => speak('en'));

const act = () => {};
const host: BarHost = {
  artifactId: 'a1',
  title: 'Tea',
  canWrite: true,
  identity: { id: 'self', name: 'Ada', color: '' },
  share: act,
};

it.each<[string, StageAbilities, Partial<BarHost>, string]>([
  ['nothing of its own', {}, {}, 'Comments Versions | Share!'],
  [
    'acts and a file',
    { acts: [{ label: 'Reload' }], more: [{ label: 'Pin' }], download: act },
    {},
    'Reload Comments Versions Download Pin | Share!',
  ],
  [
    'a bright act of its own',
    { download: act, primary: { label: 'Present' } },
    {},
    'Comments Versions Download Share | Present!',
  ],
  ['somebody else’s', { download: act }, { share: undefined }, 'Comments Versions Download | '],
])('what has %s offers it in the order of all bars', (_, abilities, more, order) => {
  const { acts, primary } = viewerChrome({ ...host, ...more }, abilities);
  const labels = acts.map(({ label }) => label).join(' ');
  expect(`${labels} | ${primary ? `${primary.label}!` : ''}`).toBe(order);
});
