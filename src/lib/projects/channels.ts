import * as v from 'valibot';
import {
  filledTextOrNull,
  instantOrNull,
  text,
  texts,
  trueOnly,
} from '#lib/bridge/channels/members.ts';
import { route } from '#lib/bridge/channels/route.ts';

const storedEvent = v.object({
  eventId: v.string(),
  projectId: v.string(),
  title: text,
  description: filledTextOrNull,
  startsAt: instantOrNull,
  endsAt: instantOrNull,
  allDay: trueOnly,
  kind: text,
  status: text,
  linkedArtifactIds: texts,
  linkedThreadIds: texts,
  createdByUserId: filledTextOrNull,
  assigneeUserIds: texts,
  createdAt: v.fallback(v.pipe(v.string(), v.isoTimestamp()), new Date(0).toISOString()),
  updatedAt: instantOrNull,
});

const eventSchema = v.pipe(
  storedEvent,
  v.transform(({ createdAt, ...event }) => {
    const created = Date.parse(createdAt);
    return {
      ...event,
      createdAt: created,
      startsAt: event.startsAt ?? created,
      updatedAt: event.updatedAt ?? created,
    };
  }),
);

/** A date of a project, as the service sends it. */
export type WireProjectEvent = v.InferInput<typeof storedEvent>;
/** The same as pages get it, with instants in epoch milliseconds. */
export type ProjectEvent = v.InferOutput<typeof eventSchema>;

export const PROJECT_EVENTS_PATH = '/v1/project-events';

const answerSchema = v.union([
  v.pipe(
    v.object({ events: v.array(eventSchema) }),
    v.transform(({ events }) => events),
  ),
  v.array(eventSchema),
]);

/** Undefined for an answer that holds none. */
export function projectEventsIn(answer: unknown): ProjectEvent[] | undefined {
  const read = v.safeParse(answerSchema, answer);
  return read.success ? read.output : undefined;
}

export const projectEventRoutes = {
  'event:list': route<
    { projectId: string; from?: string; limit?: number },
    { events: WireProjectEvent[] }
  >()({
    method: 'GET',
    address: PROJECT_EVENTS_PATH,
    query: ({ projectId, from, limit }) => ({ projectId, from, limit }),
    transform: (answer) => v.parse(answerSchema, answer),
  }),
};
