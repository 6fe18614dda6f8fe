import { afterEach, expect, test, vi } from 'vitest';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { decideProposal } from './list/decideProposal.ts';
import {
  createMemory,
  eraseMemoryScope,
  findMemoryByName,
  memoryBacklinks,
  rePinMemory,
  restoreMemoryRevision,
  setMemoryIdentity,
} from './memoryClient.svelte.ts';

afterEach(() => vi.unstubAllGlobals());

/** A bridge on which every channel answers, or fails, in one way. */
function answerWith(answer: unknown) {
  const invoke = vi.fn(async (_channel: string, _payload?: unknown) => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  vi.stubGlobal('window', { dovrane: { invoke } });
  return invoke;
}

type Kind = ConstructorParameters<typeof BridgeError>[0]['kind'];
const refusal = (kind: Kind, reason?: string, subjects?: unknown) =>
  new BridgeError({ kind, message: 'No.', details: { reason, subjects } });

test('without a bridge nothing is found, and nothing is written', async () => {
  setMemoryIdentity({ userId: 'ada', agentId: 'agent' });
  expect(await findMemoryByName('a')).toBeNull();
  expect(await memoryBacklinks('a')).toEqual([]);
  const fields = { type: 'user', name: 'a', description: 'a', body: 'a' } as const;
  await expect(createMemory({ ...fields, decayPolicy: 'stable' })).rejects.toThrow(
    'Memory bridge not ready.',
  );
});

test('a memory is not among those that link to it', async () => {
  const memory = (name: string, body: string) => ({ id: name, name, description: '', body });
  answerWith({
    rows: [memory('alpha', '[[alpha]]'), memory('beta', 'See [[alpha]]'), memory('c', '[[Alpha]]')],
  });
  expect(await memoryBacklinks(' alpha ')).toEqual([{ id: 'beta', name: 'beta', description: '' }]);
});

test.each([
  [[12, 'f00d'], { unconfirmed: { count: 12, fingerprint: 'f00d' } }],
  [['0', 'f00d'], { unconfirmed: { count: 0, fingerprint: 'f00d' } }],
  [['-1', 'x'], { refused: 'other', message: expect.any(String) }],
  [[12], { refused: 'other', message: expect.any(String) }],
  [undefined, { refused: 'other', message: expect.any(String) }],
])('a first erasure that counted %j answers %j', async (subjects, answer) => {
  answerWith(refusal('conflict', 'memory-erasure-unconfirmed', subjects));
  expect(await eraseMemoryScope({ scope: 'all' })).toEqual(answer);
});

const accept = () => decideProposal({ id: 'p', version: 2 }, 'accept');
const adopt = async () => Object(await rePinMemory({ id: 'm', version: 2 })).refused;
const restore = async () => Object(await restoreMemoryRevision('m', 1)).refused;

test.each([
  [accept, refusal('precondition_failed'), 'stale'],
  [accept, refusal('not_found'), 'settled'],
  [accept, refusal('conflict', 'memory-not-a-proposal'), 'settled'],
  [accept, refusal('conflict', 'memory-proposal-target-gone'), 'target-gone'],
  [accept, refusal('conflict', 'memory-name-taken'), 'name-taken'],
  [accept, refusal('server'), 'other'],
  [adopt, refusal('precondition_failed'), 'stale-read'],
  [adopt, refusal('conflict', 'memory-pin-not-suspended'), 'not-suspended'],
  [adopt, refusal('forbidden', 'memory-re-pin-needs-the-person'), 'sign-in'],
  [adopt, refusal('network'), 'other'],
  [restore, refusal('precondition_failed'), 'stale-read'],
  [restore, refusal('conflict', 'memory-name-taken'), 'name-taken'],
  [restore, refusal('conflict'), 'other'],
])('%o, refused by %o, says "%s"', async (act, failure, said) => {
  answerWith(failure);
  expect(await act()).toBe(said);
});

test('an ETag is sent for a version that is known', async () => {
  const invoke = answerWith({});
  await accept();
  await decideProposal({ id: 'p' }, 'accept');
  expect(invoke.mock.calls).toEqual([
    ['memory:accept', { id: 'p', ifMatch: '"2"' }],
    ['memory:accept', { id: 'p' }],
  ]);
});
