import * as v from 'valibot';
import { route } from '#lib/bridge/channels/route.ts';

const key = v.string();

/** A small next step that is done with one act. */
const ideaSchema = v.variant('kind', [
  /** Many cards are due today. */
  v.object({ kind: v.literal('tonight'), key }),
  /** A deck that somebody revises nearly every day. */
  v.object({ kind: v.literal('cadence'), key, deckId: v.string(), deckName: v.string() }),
  /** A deck that was revised once, and not for so many days. */
  v.object({
    kind: v.literal('dormant'),
    key,
    deckId: v.string(),
    subject: v.string(),
    days: v.number(),
  }),
  /** A project in which much is said. */
  v.object({
    kind: v.literal('projectDigest'),
    key,
    projectId: v.string(),
    projectName: v.string(),
  }),
  /** A mailbox that agents may use, and none looks at. */
  v.object({ kind: v.literal('mailWatch'), key, label: v.string() }),
  /** A deck that somebody has gone through, and never been tested on. */
  v.object({ kind: v.literal('checkpoint'), key, deckId: v.string(), deckName: v.string() }),
  /** A document that somebody reads, and has no cards on. */
  v.object({ kind: v.literal('studyDoc'), key, artifactId: v.string(), title: v.string() }),
  /** A campaign in which some fall behind, and nobody reminds them. */
  v.object({ kind: v.literal('nudge'), key, campaignId: v.string(), name: v.string() }),
  /** A goal that nothing has been planned for. */
  v.object({
    kind: v.literal('goalPlan'),
    key,
    goalId: v.string(),
    title: v.string(),
    detail: v.string(),
  }),
]);
export type Idea = v.InferOutput<typeof ideaSchema>;

/** A newer service may know kinds that this page does not. */
const ideasIn = (answer: unknown): Idea[] =>
  v.parse(v.array(v.unknown()), answer).flatMap((one) => {
    const read = v.safeParse(ideaSchema, one);
    return read.success ? [read.output] : [];
  });

export const ideaRoutes = {
  'ideas:list': route<{ limit?: number }, unknown>()({
    method: 'GET',
    address: '/v1/ideas',
    query: ({ limit }) => ({ limit }),
    transform: ideasIn,
  }),
  /** For a month. */
  'ideas:dismiss': route<{ key: string }, object>()({
    method: 'POST',
    address: '/v1/ideas/dismiss',
    body: ({ key }) => ({ key }),
  }),
};
