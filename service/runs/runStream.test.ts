import { expect, test } from 'vitest';
import type { FrameStream } from '../live/stream.ts';
import { signIn, startTestService } from '../testService.ts';
import { openRunLog } from './runLog.ts';
import { insertRun, UNTOUCHED, type Run } from './runs.ts';
import { tellRun } from './runStream.ts';

test('a stream says whether its page has missed anything', async () => {
  const { service, ...running } = await startTestService();
  const { accountId } = await signIn({ service, ...running });
  const run: Run = {
    ...UNTOUCHED,
    id: 'r1',
    accountId,
    threadId: 't1',
    status: 'in_progress',
    createdAt: 0,
    name: '',
    subject: '',
    locale: 'en',
    scenario: 'explain',
  };
  insertRun(service, run);
  const log = openRunLog(service);
  const sent: unknown[] = [];
  const stream: FrameStream = { send: (...frame) => sent.push(frame), end() {}, onEnd() {} };
  tellRun(service, log, run, stream, null);
  expect(sent).toEqual([['position', { isStart: true }, '0']]);
  log.event(run, 'run.started', {});
  tellRun(service, log, run, stream, null);
  expect(sent.at(-1)).toEqual(['position', { isStart: false }, '1']);
  await running.stop();
});
