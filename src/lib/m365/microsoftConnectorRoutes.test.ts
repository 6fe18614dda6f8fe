import { expect, test } from 'vitest';
import { connectionNotices, withdrawHref } from './microsoftConnectorRoutes.ts';

test.each([
  ['connection_result=consent_denied&connection_provider=microsoft', 'consent_denied', 'warn'],
  ['connection_result=withdrawn', 'withdrawn', 'neutral'],
  ['connection_result=toString', 'connection_failed', 'bad'],
  ['connection_result=connected&connection_provider=another', undefined, undefined],
  ['connection_result=', undefined, undefined],
])('%s tells "%s" (%s)', (query, code, tone) => {
  const [notice] = connectionNotices(new URLSearchParams(query));
  expect([notice?.key.split('.').at(-1), notice?.tone]).toEqual([code, tone]);
});

test.each([
  ['?retirer=c1', null, ''],
  ['?retirer=c1&tab=a', null, '?tab=a'],
  ['?tab=a', 'c1', '?tab=a&retirer=c1'],
])('%s with %s to withdraw is %s', (query, id, expected) => {
  const current = new URL(`http://client/settings/connectors${query}`);
  expect(withdrawHref(current, id)).toBe(`/settings/connectors${expected}`);
});
