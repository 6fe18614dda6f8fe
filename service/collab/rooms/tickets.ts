import { randomBytes } from 'node:crypto';
import type { Access } from '../../artifacts/access.ts';
import type { Clock } from '../../common/clock.ts';

/** What a ticket lets its page do, once. */
export interface Admission extends Access {
  accountId: string;
  artifactId: string;
  doc: string;
  /** The hash of the session that asked: the room is left with it. */
  session: string;
}

export interface Tickets {
  issue(admission: Admission): string;
  redeem(ticket: string): Admission | undefined;
}

export const TICKET_SECONDS = 30;

export function openTickets(clock: Clock): Tickets {
  const held = new Map<string, { admission: Admission; until: number }>();
  return {
    issue(admission) {
      const now = clock.now();
      for (const [ticket, { until }] of held) if (until <= now) held.delete(ticket);
      const ticket = randomBytes(24).toString('base64url');
      held.set(ticket, { admission, until: now + TICKET_SECONDS * 1000 });
      return ticket;
    },
    redeem(ticket) {
      const found = held.get(ticket);
      held.delete(ticket);
      return found && found.until > clock.now() ? found.admission : undefined;
    },
  };
}
