import * as v from 'valibot';
import type { StreamedSession } from '#lib/artifacts/channels.ts';
import { recordKind } from '../common/records.ts';
import type { Service } from '../common/service.ts';

/** The 3D scenes that agents have opened for people. */
const sessions = recordKind('streamed_scene', v.object({ threadId: v.string() }), () => []);

/** At human pace a scene takes its time to start, and none runs for ever. */
const STARTS_MS = 2500;
const RUNS_MS = 24 * 60 * 60 * 1000;

/** Answers the id of the new scene. */
export function openSession(service: Service, accountId: string, threadId: string): string {
  return sessions.create(service, accountId, { threadId }).id;
}

/** How it stands; undefined when the person has no such scene. */
export function stateOfSession(
  service: Service,
  accountId: string,
  id: string,
): StreamedSession['state'] | undefined {
  const session = sessions.find(service, accountId, id);
  if (!session) return undefined;
  const age = service.clock.now() - session.createdAt;
  if (!service.instant && age < STARTS_MS) return 'starting';
  return age < RUNS_MS ? 'ready' : 'stopped';
}

/** Forgets the scenes of a conversation that goes. */
export function forgetSessions(service: Service, accountId: string, threadId: string): void {
  for (const { id, data } of sessions.all(service, accountId)) {
    if (data.threadId === threadId) sessions.remove(service, accountId, id);
  }
}
