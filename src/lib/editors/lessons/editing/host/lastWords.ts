import type { FlowCollabRoom } from '../live/flowCollabRoom.svelte.ts';

/** How long the last words may be on their way before somebody else reads the lesson. */
const STORED_WITHIN_MS = 5000;

/** Waits until the service has what was written last; false when that takes too long. */
export async function lastWordsStored(room: Pick<FlowCollabRoom, 'unstored'>): Promise<boolean> {
  for (let waited = 0; room.unstored.length > 0; waited += 100) {
    if (waited >= STORED_WITHIN_MS) return false;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  return true;
}
