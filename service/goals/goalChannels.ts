import * as v from 'valibot';
import { goalRoutes } from '#lib/goals/channels.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import type { Refusal } from '../common/refusal.ts';
import { entriesOf, entryBody, logEntry, removeEntry } from './entries.ts';
import { changeGoal, createGoal, goalBody, goalChange, goalsOf, removeGoal } from './goals.ts';
import { addItem, changeItem, itemBody, itemChange, removeItem } from './items.ts';
import { changeTrack, createTrack, removeTrack, trackChange } from './makeTrack.ts';
import { answerProposal } from './proposals.ts';
import { resumeReview, startReview } from './reviews.ts';

const answered = <Answer extends object>(outcome: Answer | Refusal) =>
  isRefusal(outcome) ? outcome : reply(outcome);
const made = <Answer extends object>(outcome: Answer | Refusal) =>
  isRefusal(outcome) ? outcome : reply(outcome, { status: 201 });
/** For what pages do not read. */
const done = (outcome: object) => (isRefusal(outcome) ? outcome : reply({}));

const isRefusal = (outcome: object): outcome is Refusal => 'ok' in outcome && outcome.ok === false;

export const goalChannels = answerChannels(goalRoutes, {
  'personalGoals:list': endpoint({
    handle: ({ service, account }) => reply(goalsOf(service, account.id)),
  }),
  'goals:list': endpoint({
    onlyWith: 'method',
    query: v.object({ method: v.string() }),
    handle: ({ service, account, query: { method } }) =>
      reply(
        goalsOf(service, account.id).filter(({ tracks = [] }) =>
          tracks.some((track) => track.method === method),
        ),
      ),
  }),
  'personalGoals:create': endpoint({
    body: goalBody,
    handle: ({ service, account, body }) => made(createGoal(service, account.id, body)),
  }),
  'personalGoals:update': endpoint({
    body: goalChange,
    handle: ({ service, account, params: { goalId }, body }) =>
      answered(changeGoal(service, account.id, goalId, body)),
  }),
  'personalGoals:remove': endpoint({
    handle: ({ service, account, params: { goalId } }) =>
      done(removeGoal(service, account.id, goalId)),
  }),

  'goalTracks:create': endpoint({
    body: v.record(v.string(), v.unknown()),
    handle: ({ service, account, params: { goalId }, body }) =>
      made(createTrack(service, account.id, goalId, body)),
  }),
  'goalTracks:update': endpoint({
    body: trackChange,
    handle: ({ service, account, params: { trackId }, body }) =>
      answered(changeTrack(service, account.id, trackId, body)),
  }),
  'goalTracks:remove': endpoint({
    handle: ({ service, account, params: { trackId } }) =>
      done(removeTrack(service, account.id, trackId)),
  }),
  'goalTracks:entries': endpoint({
    query: v.object({
      limit: v.optional(
        v.pipe(v.string(), v.transform(Number), v.integer(), v.minValue(1), v.maxValue(500)),
        '30',
      ),
    }),
    handle: ({ service, account, params: { trackId }, query: { limit } }) =>
      answered(entriesOf(service, account.id, trackId, limit)),
  }),
  'goalTracks:log': endpoint({
    body: entryBody,
    handle: ({ service, account, params: { trackId }, body }) =>
      answered(logEntry(service, account.id, trackId, body)),
  }),
  'goalTracks:removeEntry': endpoint({
    handle: ({ service, account, params: { entryId } }) =>
      answered(removeEntry(service, account.id, entryId)),
  }),
  'goalTracks:addItem': endpoint({
    body: itemBody,
    handle: ({ service, account, params: { trackId }, body }) =>
      made(addItem(service, account.id, trackId, body)),
  }),
  'goalTracks:updateItem': endpoint({
    body: itemChange,
    handle: ({ service, account, params: { itemId }, body }) =>
      answered(changeItem(service, account.id, itemId, body)),
  }),
  'goalTracks:removeItem': endpoint({
    handle: ({ service, account, params: { itemId } }) =>
      done(removeItem(service, account.id, itemId)),
  }),

  'goalReviews:start': endpoint({
    body: v.object({ name: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)) }),
    handle: ({ service, account, params: { goalId }, body: { name } }) =>
      answered(startReview(service, account.id, goalId, name)),
  }),
  'goalReviews:resume': endpoint({
    handle: ({ service, account, params: { scheduleId } }) =>
      answered(resumeReview(service, account.id, scheduleId)),
  }),
  'planProposals:accept': endpoint({
    handle: ({ service, account, params: { proposalId } }) =>
      done(answerProposal(service, account.id, proposalId, 'accepted')),
  }),
  'planProposals:decline': endpoint({
    handle: ({ service, account, params: { proposalId } }) =>
      done(answerProposal(service, account.id, proposalId, 'declined')),
  }),
});
