import { expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { liveWorkNodes } from './liveWorkNodes.ts';

const t: Translate = (key, ...params) =>
  [key, ...params.flatMap((given) => Object.values(given ?? {}))].join(' ');
const at = (time: string) => Date.parse(`2027-01-01T${time}Z`);
const wording = { t, locale: 'en', threadId: 'thread', stopOf: () => undefined };
const now = { now: at('10:05:00'), zone: 'UTC' };

it('says since when agents work and for how long, and the same failure once', () => {
  const failed = { status: 'failed', title: 'Check', canRetry: false, phase: undefined };
  const agents = [
    { ...failed, jobId: 'a', startedAt: at('10:00:00') },
    { ...failed, jobId: 'b', startedAt: at('10:01:00') },
    { ...failed, jobId: 'c', title: 'Read', status: 'running', startedAt: at('10:03:30') },
  ];
  expect(liveWorkNodes(agents, 'all', wording, now)).toMatchObject([
    { name: 'Read', status: 'running', elapsed: '10:03 · 1\u00A0min 30\u00A0s' },
    { name: 'chat.liveWork.foldName Check 2', status: 'failed', elapsed: '10:01' },
  ]);
});
