import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { removeMessages } from './messages.ts';
import { threads, type Thread } from './threads.ts';

type Forget = (accountId: string, threadId: string) => void;

const forgetters = new WeakMap<Service, Forget[]>();

/** For areas that keep something of a conversation: they let go of it before the conversation goes. */
export function whenThreadGoes(service: Service, forget: Forget): void {
  forgetters.set(service, [...(forgetters.get(service) ?? []), forget]);
}

/** Removes a conversation for good, with all that was said and made in it. */
export function removeThread(
  service: Service,
  accountId: string,
  threadId: string,
): Thread | Refusal {
  // Not in one transaction: whoever follows a run hears of its end before the run is forgotten.
  if (threads.find(service, accountId, threadId)) {
    for (const forget of forgetters.get(service) ?? []) forget(accountId, threadId);
  }
  return service.database.transaction(() => {
    removeMessages(service, accountId, threadId);
    return threads.remove(service, accountId, threadId);
  });
}
