import { expect, it } from 'vitest';
import { startTestModel, type Reply } from '../testModel.ts';
import type { Coming } from './answer.ts';
import { openModelServer } from './modelServer.ts';

const SILENT: Reply = [{ until: new Promise(() => {}) }];

/** Asks once, and gives what was told and what came of it. */
async function ask(...replies: Reply[]) {
  const model = await startTestModel((_, index) => replies[index] ?? { status: 500 });
  const silence = replies[0] === SILENT ? 200 : undefined;
  const server = openModelServer({ address: model.address, silence });
  const told: Coming[] = [];
  const messages = [{ role: 'user' as const, content: 'Hello' }];
  const tools = [
    { type: 'function' as const, function: { name: 'read', description: '', parameters: {} } },
  ];
  const question = { tier: 'flash' as const, effort: 'low' as const, messages, tools };
  const signal = new AbortController().signal;
  const outcome = await server.ask(question, (coming) => told.push(coming), signal);
  const again = () => server.ask(question, () => {}, signal);
  const words = (kind: string) =>
    told.flatMap((one) => (one.kind === kind && 'words' in one ? one.words : [])).join('');
  return { outcome, again, requests: model.requests, stop: model.stop, words };
}

const piece = (delta: object) => ({
  raw: `data: ${JSON.stringify({ choices: [{ delta }] })}\n\n`,
});
const called = (...calls: object[]) => piece({ tool_calls: calls });

it.each<[string, Reply, string, string]>([
  [
    'in a member of their own',
    [{ think: 'Hm. ' }, { think: 'Yes.' }, '\n\nSo ', 'it is.'],
    'Hm. Yes.',
    'So it is.',
  ],
  ['in a member of another name', [piece({ reasoning: 'Hm.' }), 'So.'], 'Hm.', 'So.'],
  [
    'between tags that come in pieces',
    ['<th', 'ink>\nHm <', 'b></thi', 'nk>\n\nSo ', '<b>.'],
    'Hm <b>',
    'So <b>.',
  ],
  ['not at all', ['\n<b>So', '</think>'], '', '<b>So</think>'],
])('tells thoughts and words apart: %s', async (_, reply, thoughts, text) => {
  const { outcome, words, stop } = await ask(reply);
  expect(outcome).toMatchObject({ ok: true });
  expect([words('reasoning'), words('text')]).toEqual([thoughts, text]);
  stop();
});

it.each<[string, Reply]>([
  [
    'by their place',
    [
      { call: 'read', args: { a: 1 } },
      { call: 'LS', args: { b: 2 } },
    ],
  ],
  [
    'by their place, in turns',
    [
      called({ index: 0, id: 'x', function: { name: 'read', arguments: '{"a"' } }),
      called({ index: 1, id: 'y', function: { name: 'LS', arguments: '{"b"' } }),
      called(
        { index: 0, function: { arguments: ':1}' } },
        { index: 1, function: { arguments: ':2}' } },
      ),
    ],
  ],
  [
    'by order, without ids',
    [
      called({ function: { name: 'read', arguments: '{"a":' } }),
      called({ function: { arguments: '1}' } }),
      called({ function: { name: 'LS', arguments: { b: 2 } } }),
    ],
  ],
  [
    'by their ids, where all have one place',
    [
      called({ index: 0, id: 'x', function: { name: 'read', arguments: '{"a":1}' } }),
      called({ index: 0, id: 'y', function: { name: 'LS', arguments: '{"b":2}' } }),
    ],
  ],
])('puts calls together: %s', async (_, reply) => {
  const { outcome, stop } = await ask(
    Array.isArray(reply) ? { says: reply, finish: 'stop' } : reply,
  );
  const calls = outcome.ok ? outcome.answer.calls : [];
  expect(calls.map((call) => [call.function.name, JSON.parse(call.function.arguments)])).toEqual([
    ['read', { a: 1 }],
    ['LS', { b: 2 }],
  ]);
  expect(new Set(calls.map(({ id }) => id || 'none')).size).toBe(2);
  stop();
});

it('reads an answer that comes in one piece', async () => {
  const body = JSON.stringify({
    choices: [{ message: { content: 'So.' }, finish_reason: 'stop' }],
  });
  const headers = { 'content-type': 'application/json' };
  const { words, stop } = await ask({ status: 200, headers, body });
  expect(words('text')).toBe('So.');
  stop();
});

it.each([
  ['reasoning_effort', 'Unrecognized request argument supplied: reasoning_effort'],
  ['stream_options', 'stream_options: Extra inputs are not permitted'],
  ['tools', 'small does not support tools'],
])('asks without %s from then on, where a server refuses it', async (name, message) => {
  const refusal = { status: 400, body: JSON.stringify({ error: { message } }) };
  const { outcome, again, requests, stop } = await ask(refusal, ['So.'], ['Again.']);
  expect(outcome).toMatchObject({ ok: true });
  await again();
  expect(requests.map((request) => name in request)).toEqual([true, false, false]);
  stop();
});

it.each<[object, Reply]>([
  [{ why: 'key_refused' }, { status: 403 }],
  [{ why: 'model_unknown' }, { status: 400, body: '{"error":"model \\"big\\" not found"}' }],
  [
    { why: 'rate_limited', waitMs: 7_000 },
    { status: 429, headers: { 'retry-after': '7' } },
  ],
  [
    { why: 'rate_limited', waitMs: 20_000 },
    { status: 503, headers: { 'retry-after': '20' } },
  ],
  [
    { why: 'refused', says: 'Your credit is used up' },
    { status: 429, body: '{"error":{"message":"Your credit is used up"}}' },
  ],
  [
    { why: 'too_long', most: 4096 },
    {
      status: 400,
      body: '{"error":{"message":"exceeds the available context size (4096 tokens)"}}',
    },
  ],
  [{ why: 'faulty', says: 'HTTP 503' }, { status: 503 }],
  // A page of a server on the way is no word about money, and a call gone wrong none about tools.
  [{ why: 'faulty' }, { status: 502, body: '<html>Credits: …</html>' }],
  [
    { why: 'refused', says: 'Failed to call a function' },
    {
      status: 400,
      body: '{"error":{"type":"invalid_request_error","code":"tool_use_failed","message":"Failed to call a function"}}',
    },
  ],
  [{ why: 'broken_off' }, { breaksOff: ['So'] }],
  [{ why: 'broken_off' }, SILENT],
  [{ why: 'rate_limited' }, [{ raw: 'data: {"error":{"code":429,"message":"Slow down"}}\n\n' }]],
])('says why there is no answer: %j', async (lack, reply) => {
  const { outcome, stop } = await ask(reply);
  expect(outcome).toMatchObject({ ok: false, lack });
  stop();
});

it.each([
  [undefined, ['flash']],
  [{ flash: 'a' }, ['flash']],
  [{ flash: 'a', max: 'b' }, ['flash', 'max']],
  [{ nano: 'b', flash: 'a', max: 'b' }, ['nano', 'flash']],
  [{ nano: 'a', flash: 'b', max: 'c' }, ['nano', 'flash', 'max']],
])('offers only tiers that ask different models: %j', (models, tiers) => {
  const server = openModelServer({ address: 'http://localhost:1/v1', models });
  expect(server.offers().map(({ tier }) => tier)).toEqual(tiers);
});
