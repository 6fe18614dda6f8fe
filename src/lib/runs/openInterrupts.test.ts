/*
 * Drives the store of open interrupts through a mocked bridge and checks when `composerAnswer`
 * takes a text as an answer. `ask` and `close` emit bridge events, `pending` reads the interrupt
 * back, and `invoke` plays the reply. The store outlives a single test, so what one leaves open
 * the next would see.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import { rememberRunThread } from './runThreads.svelte.ts';
import { composerAnswer } from './composerAnswer.ts';
import { answerInterrupt, followInterrupts, interruptsOfThread } from './openInterrupts.svelte.ts';

const events = new BridgeEvents();
const invoke = vi.fn();

/**
 * Marking replaces the stored object, so tests call this again after each step.
 */
function pending() {
  const [interrupt] = interruptsOfThread('t1');
  if (!interrupt) throw new Error('Nothing is asked.');
  return interrupt;
}

function ask(interruptId: string, questions: unknown = [{ id: 'q' }], type = 'clarification') {
  const payload = { type, questions };
  events.emit('agent:interrupt', { agentId: 'r1', runId: 'r1', interruptId, payload });
}

function close(interruptId: string) {
  const event = { eventType: 'interrupt.closed', interruptId };
  events.emit('agent:event', { agentId: 'r1', runId: 'r1', event });
}

beforeEach(() => {
  vi.stubGlobal('window', { dovrane: { invoke, on: events.on.bind(events) } });
  // Only the first call subscribes; that is enough because the tests share one `events`.
  followInterrupts();
  rememberRunThread('r1', 't1');
});
afterEach(() => {
  close('i1');
  vi.unstubAllGlobals();
});

test('a text answers the one question of a run, once', async () => {
  ask('i1');
  expect(interruptsOfThread('t2')).toEqual([]);
  const answers = composerAnswer(pending(), ' For an exam ');
  expect(answers).toEqual([{ questionId: 'q', answer: 'For an exam' }]);

  invoke.mockResolvedValue({ accepted: true });
  const answered = answerInterrupt(pending(), { answers });
  // `submitting` is set before the first await, so a second answer is refused while the first is
  // on its way.
  expect(composerAnswer(pending(), 'Again')).toBeNull();
  expect(await answered).toEqual({ ok: true });
  expect(invoke).toHaveBeenCalledWith('agent:resolve', {
    agentId: 'r1',
    response: { interruptId: 'i1', answers },
  });
  // An accepted answer leaves `submitting` true until the interrupt is closed.
  expect(composerAnswer(pending(), 'Again')).toBeNull();
  close('i1');
  expect(interruptsOfThread('t1')).toEqual([]);
});

test('an answer that fails can be given again; one that comes too late cannot', async () => {
  ask('i1');
  const failure = new Error('offline');
  // The rejection only resets `submitting`; `accepted: false` also sets `lapsed`, which bars
  // further answers.
  invoke.mockRejectedValueOnce(failure).mockResolvedValue({ accepted: false });
  expect(await answerInterrupt(pending(), {})).toEqual({ ok: false, failure });
  expect(composerAnswer(pending(), 'Yes')).not.toBeNull();
  expect(await answerInterrupt(pending(), {})).toEqual({ ok: false });
  expect(composerAnswer(pending(), 'Yes')).toBeNull();
});

test.each<[string, unknown, string?]>([
  ['several questions', [{ id: 'a' }, { id: 'b' }]],
  ['no question', []],
  ['an approval', [{ id: 'q' }], 'action_approval'],
])('%s cannot be answered by a text', (_, questions, type) => {
  // Rows without a third entry pass undefined, so `ask` falls back to 'clarification'.
  ask('i1', questions, type);
  expect(composerAnswer(pending(), 'Yes')).toBeNull();
});
