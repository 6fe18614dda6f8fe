import type { Service } from '../common/service.ts';
import { countDue } from './due.ts';

/** Open pages hear what both tabs count, so that nobody has to ask for it. */
export function tellRevision(service: Service, accountId: string, deckId?: string): void {
  service.events.note(accountId, 'revision.changed', {
    ...countDue(service, accountId),
    ...(deckId !== undefined && { deckId }),
  });
}
