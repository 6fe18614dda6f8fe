import { expect, it } from 'vitest';
import { ThreadFeed } from '../../threadFeed.ts';
import { testContext } from '../../testContext.ts';

const about = { artifactId: 'a', originThreadId: 'thread' };
const versionsOf = (feed: ThreadFeed) =>
  feed
    .layOut()
    .filter((row) => row.kind === 'mutation')
    .map(({ toVersion, undone = false }) => [toVersion, undone]);

it('tells new versions of an artefact in its thread, and which of them were taken back', () => {
  const feed = new ThreadFeed(testContext);
  const hear = (eventType: string, payload: object, agentId = 'agent') =>
    feed.hear({ eventType, runId: 'run', agentId, payload: { ...about, ...payload } });
  hear('artifact.snapshot', { version: 1 });
  hear('artifact.updated', { fromVersion: 1, toVersion: 2 });
  hear('artifact.updated', { toVersion: 3 });
  hear('artifact.updated', { toVersion: 4 }, 'ui');
  hear('artifact.updated', { toVersion: 5, workshopThreadId: 'other' });
  hear('artifact.restored', { version: 1 });
  expect(versionsOf(feed)).toEqual([
    [1, false],
    [2, true],
    [3, true],
  ]);
  hear('artifact.restored', { version: 2 });
  expect(versionsOf(feed)[1]).toEqual([2, false]);
});
