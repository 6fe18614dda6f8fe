import type { Service } from '../common/service.ts';
import { memorySettings } from '../settings/memorySettings.ts';
import { threads } from '../threads/threads.ts';

/** Where memory is switched off for a run: by the person, or in its thread. */
export function whereMemoryIsOff(
  service: Service,
  { accountId, threadId }: { accountId: string; threadId: string },
): 'person' | 'thread' | undefined {
  if (!memorySettings.read(service, accountId).data.enabled) return 'person';
  return threads.find(service, accountId, threadId)?.data.memoryEnabled ? undefined : 'thread';
}
