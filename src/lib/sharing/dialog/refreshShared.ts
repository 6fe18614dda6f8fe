import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { DEP_LIBRARY, depArtifact } from '#lib/core/loadKeys.ts';
import type { ShareTarget } from '../channels.ts';

/** The page behind the dialog may say who has access. */
export const refreshShared = ({ targetId }: ShareTarget): void =>
  queueLiveInvalidation([DEP_LIBRARY, depArtifact(targetId)]);
