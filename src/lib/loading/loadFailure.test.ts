import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import { beforeAll, expect, test } from 'vitest';
import { loadDictionary } from '#lib/core/texts/lookup.ts';
import {
  loadErrorText,
  loadFailureNotice,
  loadFailureOf,
  loadFailureOfStatus,
} from './loadFailure.ts';
import { settleApiResult, settleLoad, valueOr } from './settledLoad.ts';

beforeAll(async () => installDictionary('fr', (await loadDictionary('fr')) ?? {}));

test.each([
  [{ kind: 'rate_limited', retryAfterSeconds: 2.2 }, 'rate_limited', 3],
  [{ kind: 'server', details: { retryAfterSeconds: 0 } }, 'server', 0],
  [{ kind: 'server', retryAfterSeconds: -1 }, 'server', null],
  [{ kind: 'client_too_old', retryAfterSeconds: Infinity }, 'unknown', null],
  ['offline', 'unknown', null],
])('the failure %o is of the kind %s, with a wait of %s', (failure, kind, retryAfterSeconds) => {
  expect(loadFailureOf(failure)).toEqual({ kind, retryAfterSeconds });
});

test.each([
  [302, null],
  [401, 'unknown'],
  [403, 'forbidden'],
  [404, 'not_found'],
  [410, 'unknown'],
  [429, 'rate_limited'],
  [503, 'server'],
])('the status %d is a failure of the kind %s', (status, kind) => {
  const failure = loadFailureOfStatus({ status, retryAfter: 12 });
  expect(failure?.kind ?? null).toBe(kind);
  const waits = kind === 'rate_limited' || kind === 'server';
  expect(failure?.retryAfterSeconds ?? null).toBe(waits ? 12 : null);
});

test('no answer at all is a failure of the network', () => {
  expect(loadFailureOfStatus()).toEqual({ kind: 'network', retryAfterSeconds: null });
});

test('a load that a page can do without keeps only the failure that asks to wait', async () => {
  const limited = { kind: 'rate_limited', message: '', retryAfterSeconds: 30 } as const;
  const failure = { kind: 'rate_limited', retryAfterSeconds: 30 };
  expect(await settleLoad(Promise.reject(limited))).toEqual({ ok: false, failure });
  expect(await settleLoad(Promise.reject({ kind: 'server' }))).toEqual({ ok: false });
  expect(await settleApiResult(Promise.resolve({ err: limited }))).toEqual({ ok: false, failure });
  expect(await settleApiResult(Promise.resolve({ res: null, status: 200 }))).toEqual({ ok: false });
  const settled = await settleApiResult(Promise.resolve({ res: [1], status: 200 }));
  expect([valueOr(settled, []), valueOr({ ok: false }, []), valueOr(null, 0)]).toEqual([
    [1],
    [],
    0,
  ]);
});

test.each([
  [{ kind: 'server', message: 'boom' }, /^Le chargement a échoué/],
  [{ kind: 'rate_limited' }, /^Trop de demandes/],
  [{ kind: 'network', message: 'network: Failed to fetch' }, /^Connexion impossible/],
  ['as it stands', /^as it stands$/],
  ['  ', /^Le chargement a échoué/],
  [undefined, /^Le chargement a échoué/],
])('the failure %o is told in words', (failure, text) => {
  expect(loadErrorText(failure)).toMatch(text);
});

test('only a person who is asked to wait is offered another try', () => {
  const limited = (retryAfterSeconds: number) =>
    loadFailureNotice({ kind: 'rate_limited', retryAfterSeconds }, '/x', 'common.failed');
  expect(limited(5)).toMatchObject({ tone: 'neutral', bodyParams: { seconds: 5 } });
  expect(limited(0)).toMatchObject({
    bodyKey: 'errorPage.rateLimitedBody',
    action: { href: '/x' },
  });
  const notice = loadFailureNotice(null, '/x', 'common.failed');
  expect(notice).toEqual({ tone: 'bad', lineKey: 'common.failed', bodyKey: '' });
});
