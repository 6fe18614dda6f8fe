import { reply, type Reply } from '../common/endpoints.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import {
  readEnrolments,
  readPrograms,
  readSessions,
  readShares,
  readVersions,
  type StoredEnrolment,
  type StoredProgram,
  type StoredSession,
  type StoredShare,
  type StoredVersion,
} from './stored.ts';

interface Things {
  program: StoredProgram;
  version: StoredVersion;
  session: StoredSession;
  enrolment: StoredEnrolment;
  share: StoredShare;
}

interface Rule<Thing> {
  find(service: Service, id: string): Thing | undefined;
  /** Whose it is to see. */
  isFor(thing: Thing, accountId: string, service: Service): boolean;
}

/** Who may see what. An author learns of participants what `sessions.ts` tells, followers what a share gives them. */
const RULES: { readonly [Kind in keyof Things]: Rule<Things[Kind]> } = {
  program: {
    find: (service, id) => readPrograms(service, { id })[0],
    isFor: ({ accountId: author }, accountId) => author === accountId,
  },
  version: {
    find: (service, id) => readVersions(service, { id })[0],
    isFor: ({ programId }, accountId, service) =>
      see(service, accountId, 'program', programId) !== undefined,
  },
  session: {
    find: (service, id) => readSessions(service, { id })[0],
    isFor: ({ leaderId }, accountId) => leaderId === accountId,
  },
  enrolment: {
    find: (service, id) => readEnrolments(service, { id })[0],
    isFor: ({ accountId: participant }, accountId) => participant === accountId,
  },
  share: {
    find: (service, id) => readShares(service, { id })[0],
    isFor: ({ followerId }, accountId) => followerId === accountId,
  },
};

/** A thing, for somebody who may see it. */
export function see<Kind extends keyof Things>(
  service: Service,
  accountId: string,
  kind: Kind,
  id: string,
): Things[Kind] | undefined {
  const { find, isFor } = RULES[kind];
  const thing = find(service, id);
  return thing && isFor(thing, accountId, service) ? thing : undefined;
}

interface Asker {
  service: Service;
  account: { id: string };
}

/** What an endpoint does with a thing; whoever may not see it learns nothing of it. */
export function seeing<Kind extends keyof Things, Answer>(
  { service, account }: Asker,
  kind: Kind,
  id: string,
  act: (thing: Things[Kind]) => Answer | Refusal,
): Reply<Answer> | Refusal {
  const thing = see(service, account.id, kind, id);
  if (!thing) return notFound(kind);
  const answer = act(thing);
  return isRefusal(answer) ? answer : reply(answer);
}

export const isRefusal = (answer: unknown): answer is Refusal =>
  typeof answer === 'object' && answer !== null && 'ok' in answer && answer.ok === false;
