import type { Service } from '../common/service.ts';
import { dueCounts } from './due.ts';

/** Open pages hear what both tabs count, so that nobody has to ask for it. */
export function tellRevision(service: Service, accountId: string, deckId?: string): void {
  const { count, checkpoints } = dueCounts(service, accountId);
  service.events.note(accountId, 'revision.changed', {
    count,
    checkpoints,
    ...(deckId !== undefined && { deckId }),
  });
}
