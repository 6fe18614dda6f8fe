import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { agreeTo } from './testAnswers.ts';

interface Interrupt {
  interruptId: string;
  payload: Record<string, unknown>;
}

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const newThread = async () => ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;

/** Plays a scenario up to where it waits, or ends. */
async function play(name: string, threadId?: string) {
  const asked = {
    threadId: threadId ?? (await newThread()),
    objective: `/play ${name}`,
    locale: 'en',
  };
  const { id } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  const at = (path: string) => `/v1/run/${id}${path}`;
  const run = {
    id,
    threadId: asked.threadId,
    status: async () => ((await ada.json('GET', at(''))) as { status: string }).status,
    open: async () =>
      ((await ada.json('GET', at('/interrupts'))) as { interrupts: Interrupt[] }).interrupts,
    events: async () =>
      ((await ada.json('GET', at('/events?limit=500'))) as { events: RunEvent[] }).events,
    answer: (interrupt: Interrupt | undefined, answer: object) =>
      ada.json('POST', at('/resolve'), {
        response: { interruptId: interrupt?.interruptId, ...answer },
      }),
    act: (input: object) => ada.json('POST', at('/browser-input'), input),
    settled: () => expect.poll(run.status).toMatch(/suspended|completed/),
  };
  await run.settled();
  return run;
}

const ACCEPTED = { accepted: true };

it('waits for the answer to each question that is open, in any order', async () => {
  const run = await play('askFolders');
  const open = await run.open();
  expect(open).toHaveLength(5);
  // Pages read everything that the service asks.
  for (const { payload } of open) expect(readInterruptPayload(payload)).toMatchObject(payload);

  for (const question of open.toReversed()) {
    expect(await run.status()).toBe('suspended');
    expect(await run.answer(question, agreeTo(question.payload))).toEqual(ACCEPTED);
    // Another tab answers too, but later.
    expect(await run.answer(question, { approved: false })).toEqual({ accepted: false });
  }
  await run.settled();
  expect(await run.status()).toBe('completed');
});

it.each([
  ['askPlan', { inputValue: 'yes' }],
  ['askPlan', { approved: true, value: 'more than was asked' }],
  ['askValue', { inputValue: '  ' }],
  ['askSecret', { approved: true, value: 'hunter2' }],
  ['askCommand', { decision: 'always', rules: [] }],
])('keeps the question of %s open after an answer that does not fit: %j', async (name, answer) => {
  const run = await play(name);
  const open = await run.open();
  expect(await run.answer(open[0], answer)).toMatchObject({ status: 400 });
  expect(await run.open()).toEqual(open);
});

it('offers to keep a secret that the person has, and notes its use', async () => {
  const condition = { 'If-None-Match': '*' };
  await ada.json('PUT', '/v1/secrets/HARBOUR_TOKEN', { value: 'x' }, condition);
  const run = await play('askSecret');
  const [question] = await run.open();
  expect(question?.payload['held']).toBe(true);
  expect(await run.answer(question, { selectedOptionId: 'kept' })).toEqual(ACCEPTED);
  expect(await ada.json('GET', '/v1/secrets/HARBOUR_TOKEN')).toMatchObject({
    lastUsedAt: expect.any(String),
  });
});

describe('a rule made of an answer', () => {
  const decide = async (decision: string, rule: string) => {
    const run = await play('askCommand');
    const [question] = await run.open();
    const answered = await run.answer(question, { decision, rules: [rule] });
    return { run, answered };
  };

  it('spares the question, in this conversation or everywhere', async () => {
    const { run, answered } = await decide('always-thread', 'bash(wc:*)');
    expect(answered).toEqual(ACCEPTED);
    await run.settled();
    expect(await (await play('askCommand', run.threadId)).status()).toBe('completed');
    expect(await (await play('askCommand')).status()).toBe('suspended');
  });

  it('is refused when it could not do what was decided', async () => {
    const { answered } = await decide('always', 'write(notes.md)');
    expect(answered).toMatchObject({ status: 422, reason: 'other_tool' });
  });

  it('answers with a no where it forbids', async () => {
    const { run } = await decide('never', 'bash');
    await run.settled();
    const next = await play('askCommand');
    expect(await next.status()).toBe('completed');
    const calls = (await next.events()).filter(({ payload }) => payload?.['toolName'] === 'bash');
    expect(calls).toEqual([]);
  });
});

it('shows what a person does in the browser of a run, and tells nobody what they write', async () => {
  const run = await play('askPurchase');
  const picture = async () => {
    const shown = (await run.events()).filter(({ eventType }) => eventType.endsWith('browser'));
    const { frame } = shown.at(-1)?.payload ?? {};
    return (await ada.send('GET', `/v1/run/${run.id}/browser-frames/${frame}`)).text();
  };
  const first = await picture();
  await run.act({ kind: 'click', x: 540, y: 420 });
  expect(await picture()).not.toBe(first);
  await run.act({ kind: 'click', x: 200, y: 560 });
  await run.act({ kind: 'type', text: 'Ring <twice>' });
  expect(await picture()).toContain('Ring &#60;twice&#62;');
  expect(JSON.stringify(await run.events())).not.toContain('twice');

  const [question] = await run.open();
  await run.answer(question, { approved: true });
  await run.settled();
  expect(await run.act({ kind: 'wheel', dy: 100 })).toMatchObject({ status: 409 });
  // The agent went on with the page as the person left it.
  const path = `/v1/thread/${run.threadId}/messages`;
  expect(JSON.stringify(await ada.json('GET', path))).toContain('To be picked up at the harbour');
});
