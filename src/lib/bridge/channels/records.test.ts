import { afterEach, expect, test, vi } from 'vitest';
import type { KeptHeaders } from '../api/apiResult.ts';
import type { ApiClient } from '../api/webApiClient.ts';
import { invokeRoute } from './invokeRoute.ts';

afterEach(() => void vi.useRealTimers());

/** What a page gets when the service answers this. */
function read(channel: string, res: unknown, headers?: KeptHeaders): Promise<unknown> {
  const answer = async () => ({ res, status: 200, ...(headers && { headers }) });
  const client: ApiClient = { get: answer, post: answer, patch: answer, put: answer, del: answer };
  return invokeRoute(client, { zone: () => null }, channel, { projectId: 'p', threadId: 't' });
}

test('a project keeps what it has', async () => {
  const sent = {
    id: 'p1',
    name: 'Thesis',
    description: 'On tides',
    icon: 'wave',
    status: 'paused',
    pinned: true,
    color: 'bleu',
    deadline: '2027-06-30',
    tags: ['sea'],
    customInstructions: 'Cite sources.',
    etag: 'e1',
    archived: true,
    archivedAt: '2027-01-02T00:00:00Z',
    createdAt: '2027-01-01T00:00:00Z',
    updatedAt: '2027-01-01T12:00:00+02:00',
    threadCount: 3,
    artifactCount: 1,
    rights: { edit: true },
  };
  expect(await read('project:get', sent)).toEqual({
    ...sent,
    dataDir: '',
    archivedAt: Date.UTC(2027, 0, 2),
    createdAt: Date.UTC(2027, 0, 1),
    updatedAt: Date.UTC(2027, 0, 1, 10),
  });
});

test('the gaps of a project are filled', async () => {
  const sent = { id: 'p1', status: '', deadline: '', pinned: 'yes', updatedAt: 'soon', tags: null };
  expect(await read('project:get', sent)).toEqual({
    id: 'p1',
    name: '',
    description: '',
    icon: '',
    dataDir: '',
    status: 'active',
    pinned: false,
    color: null,
    deadline: null,
    tags: [],
    customInstructions: null,
    etag: null,
    archived: false,
    archivedAt: null,
    createdAt: 0,
    updatedAt: null,
    threadCount: 0,
    artifactCount: 0,
    rights: { edit: false },
  });
});

test('a page of projects comes with its counts and the way on', async () => {
  const answer = { projects: [{ id: 'p1' }], total: 9, counts: { total: 9, tags: ['sea'] } };
  const link = '</v1/projects?after=c1>; rel="next"';
  expect(await read('project:page', answer, { link })).toMatchObject({
    projects: [{ id: 'p1', status: 'active' }],
    total: 9,
    counts: { total: 9, active: 0, delivered: 0, paused: 0, archived: 0, tags: ['sea'] },
    next: 'c1',
  });
  expect(await read('project:page', { projects: [] })).toEqual({
    projects: [],
    total: null,
    counts: null,
    next: null,
  });
});

test.each([
  [[], 'answered an array where the envelope was asked for'],
  [undefined, 'answered no projects array'],
  [{ projects: {} }, 'answered no projects array'],
])('a page of projects that is none: %o', async (answer, message) => {
  await expect(read('project:page', answer)).rejects.toThrow(message);
});

test('a thread that says little is a quiet one that was made just now', async () => {
  vi.useFakeTimers({ now: 5000 });
  const place = { kind: 'device', deviceId: 'd1', deviceLabel: 'Laptop', asleep: false };
  const sent = [
    { id: 't1', assistantId: 'a1', kind: 'workshop', place: { kind: 'moon' }, mayWrite: 'no' },
    { id: 't2', createdAt: '2027-01-01T00:00:00Z', place, mayWrite: false, messageCount: 4 },
  ];
  const link = '</v1/threads?after=c1>; rel="next"';
  expect(await read('thread:list', sent, { link })).toEqual({
    rows: [
      {
        id: 't1',
        title: null,
        agentId: 'a1',
        projectId: null,
        createdAt: 5000,
        updatedAt: 5000,
        messageCount: 0,
        awaitingAnswer: false,
        awaitingSince: null,
        kind: 'main',
        status: 'idle',
        originDeviceId: null,
        originDeviceLabel: null,
        originDeviceLastSeenAt: 0,
        assistantRole: null,
        assistantName: null,
      },
      expect.objectContaining({
        createdAt: Date.UTC(2027, 0, 1),
        updatedAt: Date.UTC(2027, 0, 1),
        place,
        mayWrite: false,
        messageCount: 4,
      }),
    ],
    next: 'c1',
    hasMore: true,
  });
});
