import { expect, it, onTestFinished } from 'vitest';
import { signIn, startTestService } from '../testService.ts';
import { makeArtifact } from './artifacts.ts';
import { artifactsMadeIn } from './threadArtifacts.ts';

it('lists what was made in one moment with the newest first', async () => {
  const running = await startTestService();
  onTestFinished(() => running.stop());
  const { accountId } = await signIn(running);
  const { service } = running;
  const at = service.clock.now();
  service.clock.now = () => at;
  const place = { accountId, threadId: 'thread' };
  const made = Array.from({ length: 9 }, (_, n) =>
    makeArtifact(service, {
      ownerId: accountId,
      kind: 'document',
      title: `Draft ${n}`,
      originThreadId: place.threadId,
    }),
  );
  const newestFirst = made.map(({ id }) => id).toReversed();
  expect(artifactsMadeIn(service, place).map(({ id }) => id)).toEqual(newestFirst);
});
