import type { CardResponse } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { route } from '#lib/bridge/channels/route.ts';
import { auditRecord } from '#lib/audit/auditRecord.ts';
import {
  answerVerdict,
  attemptResult,
  checkpointAttempt,
  checkpoints,
  checkpointSummary,
  deckList,
  deckSources,
  deckView,
  dueCards,
  dueCountSummary,
  impact,
  misconceptions,
  retentionReport,
  type RHYTHMS,
  type WINDOWS,
} from './records.ts';

export { EXPORT_FORMATS, RHYTHMS, WINDOWS } from './records.ts';

const reads =
  <Schema extends v.GenericSchema>(schema: Schema) =>
  (answer: unknown): v.InferOutput<Schema> =>
    v.parse(schema, answer);

interface CardEdit {
  cardId: string;
  front?: string;
  back?: string;
  tags?: readonly string[];
}

interface SourceLink {
  deckId: string;
  title: string;
  /** Null takes the link back. */
  artifactId: string | null;
  instruction?: string;
}

/** An answer names how many the page knew: sent twice, it counts once. */
interface CardAnswer {
  cardId: string;
  response: CardResponse;
  answers: number;
  seconds: number;
}

const impactRoutes = {
  'impacts:get': route<{ impactId: string }, unknown>()({
    method: 'GET',
    address: '/v1/impacts/:impactId',
    transform: reads(impact),
  }),
  'impacts:apply': route<
    { impactId: string },
    { applied: number; skipped: number; copies: number }
  >()({
    method: 'POST',
    address: '/v1/impacts/:impactId/apply',
  }),
  'impacts:dismiss': route<{ impactId: string }, object>()({
    method: 'POST',
    address: '/v1/impacts/:impactId/dismiss',
  }),
  'impacts:notifyCohort': route<{ impactId: string }, { members: number }>()({
    method: 'POST',
    address: '/v1/impacts/:impactId/notify-cohort',
  }),
};

export const revisionRoutes = {
  ...impactRoutes,

  'decks:list': route<object, unknown>()({
    method: 'GET',
    address: '/v1/decks',
    transform: reads(deckList),
  }),
  'decks:get': route<{ deckId: string }, unknown>()({
    method: 'GET',
    address: '/v1/decks/:deckId',
    transform: reads(deckView),
  }),
  'decks:remove': route<{ deckId: string }, { inUse: boolean }>()({
    method: 'DELETE',
    address: '/v1/decks/:deckId',
  }),
  'decks:sources': route<{ deckId: string }, unknown>()({
    method: 'GET',
    address: '/v1/decks/:deckId/sources',
    transform: reads(deckSources),
  }),
  'decks:linkSource': route<SourceLink, unknown>()({
    method: 'PUT',
    address: '/v1/decks/:deckId/sources',
    body: ({ deckId: _deck, ...link }) => link,
    transform: reads(deckSources),
  }),
  'decks:due': route<{ limit?: number; deckId?: string; trackId?: string }, unknown>()({
    method: 'GET',
    address: '/v1/cards/due',
    query: ({ limit, deckId, trackId }) => ({ limit, deckId, trackId }),
    transform: reads(dueCards),
  }),
  'decks:dueCount': route<object, unknown>()({
    method: 'GET',
    address: '/v1/cards/due-count',
    transform: reads(dueCountSummary),
  }),
  'cards:answer': route<CardAnswer, unknown>()({
    method: 'POST',
    address: '/v1/cards/:cardId/answers',
    body: ({ response, answers, seconds }) => ({ response, answers, seconds }),
    transform: reads(answerVerdict),
  }),
  'cards:edit': route<CardEdit, object>()({
    method: 'PATCH',
    address: '/v1/cards/:cardId',
    body: ({ cardId: _card, ...changes }) => changes,
  }),
  'cards:remove': route<{ cardId: string }, object>()({
    method: 'DELETE',
    address: '/v1/cards/:cardId',
  }),
  'revision:retention': route<{ days: (typeof WINDOWS)[number] }, unknown>()({
    method: 'GET',
    address: '/v1/revision/retention',
    query: ({ days }) => ({ days }),
    transform: reads(retentionReport),
  }),
  'checkpoints:list': route<object, unknown>()({
    method: 'GET',
    address: '/v1/checkpoints',
    transform: reads(checkpoints),
  }),
  'checkpoints:create': route<{ deckId: string }, { id: string; checkpointId: string }>()({
    method: 'POST',
    address: '/v1/checkpoints',
    body: ({ deckId }) => ({ deckId }),
  }),
  'checkpoints:summary': route<object, unknown>()({
    method: 'GET',
    address: '/v1/checkpoints/summary',
    transform: reads(checkpointSummary),
  }),
  'checkpoints:setRhythm': route<
    { checkpointId: string; intervalDays: (typeof RHYTHMS)[number] | null },
    object
  >()({
    method: 'PATCH',
    address: '/v1/checkpoints/:checkpointId',
    body: ({ intervalDays }) => ({ intervalDays }),
  }),
  'checkpoints:misconceptions': route<{ checkpointId: string }, unknown>()({
    method: 'GET',
    address: '/v1/checkpoints/:checkpointId/misconceptions',
    transform: reads(misconceptions),
  }),
  'checkpoints:audit': route<{ checkpointId: string }, unknown>()({
    method: 'GET',
    address: '/v1/checkpoints/:checkpointId/audit',
    transform: reads(auditRecord),
  }),
  'checkpoints:start': route<{ checkpointId: string }, { attemptId: string }>()({
    method: 'POST',
    address: '/v1/checkpoints/:checkpointId/attempts',
  }),
  'checkpoints:retarget': route<{ itemId: string }, { retargeted: boolean }>()({
    method: 'POST',
    address: '/v1/checkpoint-items/:itemId/retarget',
  }),
  'checkpoints:attempt': route<{ attemptId: string }, unknown>()({
    method: 'GET',
    address: '/v1/checkpoint-attempts/:attemptId',
    transform: reads(checkpointAttempt),
  }),
  'checkpoints:answer': route<
    { attemptId: string; itemId: string; response: CardResponse },
    unknown
  >()({
    method: 'POST',
    address: '/v1/checkpoint-attempts/:attemptId/answers',
    body: ({ itemId, response }) => ({ itemId, response }),
    transform: reads(answerVerdict),
  }),
  'checkpoints:submit': route<{ attemptId: string }, unknown>()({
    method: 'POST',
    address: '/v1/checkpoint-attempts/:attemptId/submit',
    transform: reads(attemptResult),
  }),
};
