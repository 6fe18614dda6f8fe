import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import type { ProgramSession } from '../../records.ts';

const TRIES = 4;

/**
 * The service takes the whole list of followers, and only from who knows it as it stands. When
 * somebody changed the session meanwhile, the same change is made to what they left.
 */
export async function changeFollowers(
  bridge: Pick<Bridge, 'invoke'>,
  known: Pick<ProgramSession, 'id' | 'followers' | 'etag'>,
  change: (userIds: string[]) => string[],
): Promise<void> {
  const sessionId = known.id;
  let session = known;
  for (let left = TRIES; ; left -= 1) {
    const userIds = change(session.followers.map(({ userId }) => userId));
    try {
      await bridge.invoke('programSessions:setFollowers', {
        sessionId,
        userIds,
        etag: session.etag,
      });
      return;
    } catch (failure) {
      if (left === 1 || failureKind(failure) !== 'precondition_failed') throw failure;
    }
    session = await bridge.invoke('programSessions:get', { sessionId });
  }
}
