import { afterEach, expect, test, vi } from 'vitest';
import type { ArtifactHistoryEvent } from '#lib/artifacts/records.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { activitySentence } from './activitySentence.ts';
import { loadArtifactDetails, withDetailsParam } from './artifactDetails.ts';

afterEach(() => vi.unstubAllGlobals());

function openService(answers: Record<string, unknown>) {
  const asked: string[] = [];
  const invoke = async (channel: string) => {
    asked.push(channel);
    if (!(channel in answers)) throw new Error('The service is away.');
    return answers[channel];
  };
  vi.stubGlobal('window', { dovrane: { invoke } });
  return asked;
}

const load = (query: string) =>
  loadArtifactDetails({ url: new URL(`http://client/library?${query}`), fetch, depends: () => {} });

test('the details stand without what cannot be read', async () => {
  openService({
    'artifact:get': { title: 'Plan' },
    'access:members': { ok: false },
    'library:activity': { items: ['renamed'] },
  });
  expect((await load('details=art_1')).details).toEqual({
    id: 'art_1',
    artifact: { title: 'Plan' },
    versions: null,
    members: null,
    activity: ['renamed'],
    threads: null,
  });
});

test.each(['', 'details=a.b', `details=${'x'.repeat(181)}`])(
  'nobody is asked for the details of "%s"',
  async (query) => {
    const asked = openService({});
    expect(await load(query)).toEqual({ details: null });
    expect(asked).toEqual([]);
  },
);

test('the address keeps the list as it is', () => {
  const list = new URL('http://client/library/mine?kind=image');
  expect(withDetailsParam(list, 'a1')).toBe('/library/mine?kind=image&details=a1');
  expect(withDetailsParam(list, null)).toBe('/library/mine?kind=image');
});

const event = { at: '2030-01-01T00:00:00Z', by: null };
test.each<[ArtifactHistoryEvent, string]>([
  [
    { ...event, kind: 'moved', from: null, to: { id: 'f', name: 'Spring' } },
    'Moved from “My files” to “Spring”',
  ],
  [
    { ...event, kind: 'shared', grantee: { kind: 'link' }, permission: 'commenter' },
    'Shared with anyone with the link: Can comment',
  ],
  [
    { ...event, kind: 'revoked', grantee: { kind: 'domain', domain: 'school.org' } },
    'No longer shared with school.org',
  ],
])('the history says what happened: %#', async (happened, sentence) => {
  await speak('en');
  expect(activitySentence(happened, t)).toBe(sentence);
});
