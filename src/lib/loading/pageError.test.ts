import { isHttpError } from '@sveltejs/kit';
import { beforeAll, expect, test, vi } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { errorPageOf } from './errorPage.ts';
import { raiseLoadFailure, raiseWithStatus } from './pageError.ts';

beforeAll(() => speak('fr'));

function raisedBy(load: () => void) {
  try {
    load();
  } catch (raised) {
    if (isHttpError(raised)) return raised.body;
    throw raised;
  }
  return null;
}

test('what is missing and what is forbidden end in the same page', () => {
  const [missing, forbidden] = ['not_found', 'forbidden'].map((kind) =>
    raisedBy(() => raiseLoadFailure('project', { kind })),
  );
  expect(missing).toMatchObject({
    status: 404,
    message: 'project_absent',
    titleKey: 'errorPage.projectMissingTitle',
    messageKey: 'errorPage.projectMissingBody',
    way: 'projects',
  });
  expect(forbidden).toEqual(missing);
});

test('in the browser a page survives every other failure', () => {
  for (const kind of ['server', 'network', 'rate_limited', 'conflict']) {
    expect(raisedBy(() => raiseLoadFailure('site', { kind }))).toBeNull();
  }
  const forbidden = () =>
    raiseLoadFailure('project', { kind: 'forbidden' }, {}, { absentOn: ['not_found'] });
  expect(raisedBy(forbidden)).toBeNull();
});

test.each([
  [{ kind: 'rate_limited', retryAfterSeconds: 2.2 }, 429, 'errorPage.rateLimitedBodyWithWait', '3'],
  [{ kind: 'rate_limited', retryAfterSeconds: 0 }, 429, 'errorPage.rateLimitedBody', '0'],
  [{ kind: 'network' }, 503, 'errorPage.unavailableBody', undefined],
])('a server tells of %o with the status %d', (failure, status, messageKey, wait) => {
  const setHeaders = vi.fn();
  const body = raisedBy(() => raiseLoadFailure('thread', failure, { onServer: true, setHeaders }));
  expect(body).toMatchObject({ status, messageKey, way: 'threads' });
  expect(setHeaders.mock.calls[0]?.[0]?.['retry-after']).toBe(wait);
});

test('the error page says what it knows, and leads back', () => {
  const absent = errorPageOf(
    404,
    raisedBy(() => raiseLoadFailure('agent', { kind: 'not_found' })),
    '42',
  );
  expect(absent).toMatchObject({
    title: 'Agent introuvable',
    detail: '',
    retryable: false,
    back: { href: '/thread/42', label: 'Retour à la conversation' },
  });

  const unknown = errorPageOf(404, { message: 'unknown route', way: 'thread' }, undefined);
  expect(unknown).toMatchObject({
    title: 'Cette page n’existe pas',
    detail: '',
    back: { href: '/threads' },
  });

  const broken = errorPageOf(500, { message: 'x is undefined' }, undefined);
  expect(broken).toMatchObject({
    title: 'Cette page n’a pas pu s’ouvrir',
    detail: 'x is undefined',
  });

  const busy = { message: '', messageKey: 'errorPage.rateLimitedBodyWithWait' } as const;
  const body = errorPageOf(429, { ...busy, retryAfterSeconds: 7 }, undefined);
  expect(body).toMatchObject({ body: 'Réessayez dans 7 secondes.', retryable: true });

  const gone = raisedBy(() => raiseWithStatus('site', 410, 'site_withdrawn'));
  expect(gone).toMatchObject({ status: 410, message: 'site_withdrawn', way: 'sites' });
});
