import { expect, test } from 'vitest';
import { BridgeError, toBridgeError } from './bridgeError.ts';
import { failureFromProblem, failureKind, failureMessageKey, failureStatus } from './failure.ts';
import { settleChannel } from './settleChannel.ts';

test.each<[unknown, string, number, string]>([
  [{ kind: 'server', status: 418 }, 'server', 418, 'bridgeError.server'],
  [{ kind: 'server', details: { status: 503 } }, 'server', 503, 'bridgeError.server'],
  [{ kind: 'server', status: 302 }, 'server', 502, 'bridgeError.server'],
  [{ kind: 'rate_limited' }, 'rate_limited', 429, 'bridgeError.rate_limited'],
  [{ kind: 'client_too_old' }, 'unknown', 502, 'bridgeError.unknown'],
  [{ kind: 'toString' }, 'unknown', 502, 'bridgeError.unknown'],
  ['a text', 'unknown', 502, 'bridgeError.unknown'],
  [undefined, 'unknown', 502, 'bridgeError.unknown'],
  [
    { kind: 'validation', details: { reason: 'text_too_long' } },
    'validation',
    400,
    'bridgeError.too_long',
  ],
  [
    { kind: 'conflict', details: { reason: 'device-gone' } },
    'conflict',
    409,
    'chat.notice.runStartRefusals.device-gone',
  ],
  [
    { kind: 'not_found', details: { reason: 'not-pushed-yet' } },
    'not_found',
    404,
    'chat.threadAsset.not-pushed-yet',
  ],
  [
    { kind: 'gone', details: { reason: 'target_folder_not_found' } },
    'gone',
    410,
    'artifacts.folderGone',
  ],
  [
    { kind: 'forbidden', details: { reason: 'memory-re-pin-needs-the-person' } },
    'forbidden',
    403,
    'common.signInAgain',
  ],
  [{ kind: 'conflict', details: { id: 'a' } }, 'conflict', 409, 'bridgeError.conflict'],
])('reads %o', (failure, kind, status, key) => {
  expect(failureKind(failure)).toBe(kind);
  expect(failureStatus(failure)).toBe(status);
  expect(failureMessageKey(failure)).toBe(key);
});

test.each([
  [{ status: 404 }, 'not_found', 'HTTP 404'],
  [{ status: 503, detail: 'Resting.' }, 'server', 'Resting.'],
  [{ status: 401 }, 'unauthorized', 'HTTP 401'],
  [{ status: 418 }, 'unknown', 'HTTP 418'],
])('a problem %o', (problem, kind, message) => {
  expect(failureFromProblem(problem)).toEqual({ kind, message, details: problem });
});

test('a thrown failure says its kind, and only what it has', () => {
  expect(toBridgeError({ kind: 'forbidden', message: '' }).message).toBe('forbidden');
  const error = toBridgeError({ kind: 'gone', message: 'No longer here.' });
  expect(error.message).toBe('gone: No longer here.');
  expect(error).not.toHaveProperty('details');
});

test('a settled call never rejects, whatever was thrown', async () => {
  expect(await settleChannel(Promise.resolve(1))).toEqual({ data: 1, failure: null });
  const refusal = { kind: 'conflict', message: 'Changed.', details: { reason: 'x' } };
  const { failure } = await settleChannel(Promise.reject(refusal));
  expect(failure).toBeInstanceOf(BridgeError);
  expect(failure).toMatchObject({ kind: 'conflict', details: { reason: 'x' } });
  const fault = await settleChannel(Promise.reject(new TypeError('x is null')));
  expect(fault.failure).toMatchObject({ kind: 'unknown', message: 'unknown: x is null' });
});
