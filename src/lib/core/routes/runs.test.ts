import { expect, it } from 'vitest';
import { moreRunEventsAddress, runAddress } from './runs.ts';

const RUN = '0b9ddb2e-6a5c-4d3e-9f14-2f6a1f0c7a11';

it.each([
  ['?run-events=200&details', RUN, `/thread/t?details&run=${RUN}`],
  [`?run=${RUN}&run-events=200`, null, '/thread/t'],
  ['?q=a%20b', null, '/thread/t?q=a+b'],
])('leads from %o with the run %o to %s', (search, runId, address) => {
  expect(runAddress({ pathname: '/thread/t', search }, runId)).toBe(address);
});

it.each([
  ['abc', 200, 350, '200'],
  ['200', 400, 900, '400'],
  ['200', 400, 400, null],
  ['9900', 10_000, 12_000, null],
])('asked for %s more, with %i of %i shown, asks for %o', (asked, shown, total, next) => {
  const url = new URL(`https://a.b/thread/t?run-events=${asked}`);
  const address = moreRunEventsAddress(url, shown, total);
  expect(address).toBe(next && `/thread/t?run-events=${next}`);
});
