import { expect, it, vi } from 'vitest';
import { ENGINE_OUTDATED_EVENT } from './engineHeader.ts';
import { fetchedTicket } from './syncTickets.ts';
import {
  createTicketBroker,
  TICKET_REFUSED,
  ticketBackoff,
  type MintAnswer,
} from './ticketBroker.ts';

/** A service with the given answers, then good tickets, and a clock that only sleeping moves. */
function brokerOver(answers: MintAnswer[] = [], ticketExpiresIn = 30) {
  let at = 0;
  let minted = 0;
  const mintedAt: number[] = [];
  const broker = createTicketBroker(
    async () => {
      minted += 1;
      mintedAt.push(at);
      const ticket = { ticket: `t${minted}`, wsBase: 'ws://r', canWrite: true, canComment: true };
      return answers.shift() ?? { ok: { ...ticket, ticketExpiresIn } };
    },
    {
      now: () => at,
      random: () => 0,
      budget: { stamps: [] },
      isOffline: () => false,
      sleep: async (milliseconds) => void (at += milliseconds),
    },
  );
  return { broker, mintedAt, wait: (milliseconds: number) => void (at += milliseconds) };
}

it('hands out each ticket once, and asks once for whoever comes at the same time', async () => {
  const { broker, mintedAt, wait } = brokerOver();
  const both = await Promise.all([broker.ticket('a'), broker.ticket('a')]);
  expect(both).toEqual(['t1', 't2']);
  expect(await broker.grant('a')).toEqual({ wsBase: 'ws://r', canWrite: true, canComment: true });
  expect(mintedAt).toHaveLength(2);
  wait(25_000);
  await broker.grant('a');
  expect(mintedAt).toHaveLength(3);
});

it('asks no more than twelve times a minute, for whatever', async () => {
  const { broker, mintedAt } = brokerOver();
  for (let one = 0; one < 13; one += 1) await broker.ticket(`a${one}`);
  expect(mintedAt.slice(-2)).toEqual([0, 60_000]);
});

it('gives up on a ticket that is no good for a moment', async () => {
  const { broker, mintedAt } = brokerOver([], 5);
  expect(await broker.ticket('a')).toBeNull();
  expect(mintedAt).toHaveLength(3);
});

it('waits after failures for as long as it is told to, and never asks again once refused', async () => {
  const { broker, mintedAt } = brokerOver([
    { retry: { retryAfterMs: 120_000 } },
    { final: 'forbidden' },
  ]);
  expect(await broker.ticket('a')).toBeNull();
  expect(await broker.ticket('a')).toBe(TICKET_REFUSED);
  expect(await broker.grant('a')).toBe(TICKET_REFUSED);
  expect([mintedAt, broker.refusalOf('a')]).toEqual([[0, 120_000], 'forbidden']);
  broker.forget();
  expect(await broker.ticket('a')).toBe('t3');
});

it('waits longer and longer', () => {
  expect([0, 1, 2, 9].map((failures) => ticketBackoff(failures, () => 0.5))).toEqual([
    750, 1500, 3000, 22_500,
  ]);
});

it.each<[number, object, object, MintAnswer]>([
  [
    200,
    { ticket: 't', wsBase: 'ws://r', doc: 5 },
    {},
    { ok: { ticket: 't', wsBase: 'ws://r', canWrite: false, canComment: false } },
  ],
  [200, { canWrite: true }, {}, { noRelay: true }],
  [400, { reason: 'engine_outdated' }, {}, { final: 'engine-outdated' }],
  [400, {}, {}, { final: 'rejected' }],
  [410, {}, {}, { final: 'absent' }],
  [429, {}, { 'retry-after': '120' }, { retry: { retryAfterMs: 120_000 } }],
  [502, {}, {}, { retry: {} }],
])('reads the answer %i %o', async (status, body, headers, expected) => {
  const outdated = vi.fn();
  const target = new EventTarget();
  target.addEventListener(ENGINE_OUTDATED_EVENT, outdated);
  vi.stubGlobal('dispatchEvent', target.dispatchEvent.bind(target));
  const fetch = vi.fn(async () => Response.json(body, { status, headers: { ...headers } }));
  expect(await fetchedTicket('deck', fetch)('a b')).toEqual(expected);
  expect(fetch).toHaveBeenCalledWith('/v1/artifact/a%20b/sync-token', {
    headers: { 'Dovrane-Engine': 'deck/4' },
  });
  const isOutdated = 'final' in expected && expected.final === 'engine-outdated';
  expect(outdated).toHaveBeenCalledTimes(isOutdated ? 1 : 0);
  vi.unstubAllGlobals();
});
