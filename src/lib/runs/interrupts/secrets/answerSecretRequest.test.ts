import { expect, test, vi } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { answerSecretRequest } from './answerSecretRequest.ts';

const VALUE = 'hunter2-hunter2';

/** Posts the form to a service that has these secrets, and gives what the page and the run hear. */
async function answer(fields: Record<string, string>, held: string[] = [], resolves = true) {
  const calls: [string, Record<string, unknown>][] = [];
  const invoke = vi.fn(async (channel: string, payload: Record<string, unknown>) => {
    calls.push([channel, payload]);
    if (channel === 'secret:put' && payload['ifMatch'] === null && held.includes('API_TOKEN')) {
      throw new BridgeError({ kind: 'precondition_failed', message: '', details: { status: 412 } });
    }
    if (channel === 'agent:resolve' && !resolves) {
      throw new BridgeError({ kind: 'network', message: '' });
    }
    return channel === 'secret:get' ? { name: 'API_TOKEN', etag: 'e1' } : { accepted: true };
  });
  const form = new FormData();
  const all = { runId: 'r', interruptId: 'i', name: 'API_TOKEN', value: VALUE, ...fields };
  for (const [name, value] of Object.entries(all)) form.set(name, value);
  const bridge = { invoke } as unknown as Bridge;
  const outcome = await answerSecretRequest.submit(form, bridge, new URL('http://page/thread/t'));
  const told = calls.flatMap(([channel, { response }]) =>
    channel === 'agent:resolve' ? [response] : [],
  );
  expect(JSON.stringify([outcome, told])).not.toContain(VALUE);
  return { outcome, told, channels: calls.map(([channel]) => channel) };
}

const refusedWith = (status: number, key: string) => ({
  ok: false,
  status,
  data: { secretRequest: { answered: false, refusal: { field: 'value', key } } },
});

test.each<[string, Record<string, string>, string[], object, string[]]>([
  ['saved', { choice: 'saved' }, [], { approved: true }, ['secret:put', 'agent:resolve']],
  [
    'saved over the one there is',
    { choice: 'saved' },
    ['API_TOKEN'],
    { approved: true },
    ['secret:put', 'secret:get', 'secret:put', 'agent:resolve'],
  ],
  ['kept', { choice: 'kept' }, ['API_TOKEN'], { selectedOptionId: 'kept' }, ['agent:resolve']],
  ['declined', { choice: 'declined', value: '' }, [], { cancelled: true }, ['agent:resolve']],
])('a secret that is %s', async (_, fields, held, response, channels) => {
  const answered = await answer(fields, held);
  expect(answered).toMatchObject({ outcome: { ok: true }, channels });
  expect(answered.told).toEqual([{ ...response, interruptId: 'i' }]);
});

test.each<[string, Record<string, string>, object]>([
  ['no run', { runId: '' }, refusedWith(400, 'vault.refusal.failed')],
  ['a reserved name', { name: 'LD_X' }, refusedWith(400, 'vault.refusal.nameReserved')],
  ['no value', { value: '' }, refusedWith(400, 'vault.refusal.valueInvalid')],
  [
    'too long a value',
    { value: 'é'.repeat(16_385) },
    refusedWith(400, 'vault.refusal.valueTooLarge'),
  ],
  ['a site’s, kept', { siteId: 's', choice: 'kept' }, refusedWith(400, 'vault.refusal.failed')],
  ['a site’s', { siteId: 's' }, refusedWith(503, 'vault.refusal.siteUnavailable')],
])('refused and never told to the run: %s', async (_, fields, outcome) => {
  expect(await answer({ choice: 'saved', ...fields })).toMatchObject({ outcome, told: [] });
});

test('a run that cannot be told leaves the card in place', async () => {
  const { outcome } = await answer({ choice: 'saved' }, [], false);
  expect(outcome).toMatchObject(refusedWith(502, 'vault.refusal.answerNotSent'));
});
