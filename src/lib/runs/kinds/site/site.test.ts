import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';

it.each([
  [{}, '{"siteId":"s"}', { siteId: 's', status: 'result' }],
  [{}, 'queued', { siteId: null, status: 'error' }],
  [
    { siteId: 's' },
    '{"status":"ready","slug":"tides"}',
    { siteId: 's', status: 'result', built: { status: 'ready', slug: 'tides' } },
  ],
])('building a site with %o answers %s', (args, output, card) => {
  const call = opCardOf('site_build', JSON.stringify(args), 's1', 5, 'r1');
  expect(call).toMatchObject({ kind: 'site', status: 'action', runId: 'r1' });
  expect(call && settleOpCard(call, output, {})).toMatchObject(card);
});
