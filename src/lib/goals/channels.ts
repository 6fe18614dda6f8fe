import type { GoalArea, GoalTarget } from '@dovrane/engines/goals/contract.ts';
import type {
  GoalTrack,
  PersonalGoal,
  TrackEntry,
  TrackItem,
  TrackProgress,
} from '@dovrane/engines/goals/records.ts';
import type { TrackBody } from '@dovrane/engines/goals/trackBody.ts';
import { route } from '#lib/bridge/channels/route.ts';

/** Why the weekly review of a goal cannot start, as the service says it. */
export const REVIEW_REFUSALS = [
  'no_coach',
  'review_exists',
  'goal_reached',
  'no_plan',
  'plan_held',
] as const;

/** What people write of a goal. */
export interface GoalBody {
  title: string;
  detail?: string;
  category: GoalArea;
  deadline?: string | null;
  target?: GoalTarget | null;
}

interface EntryBody {
  trackId: string;
  itemId?: string;
  /** A calendar day of the person. */
  occurredAt: string;
  /** How hard a session was travels here, and comes back as `effort` of the entry. */
  measures: TrackEntry['measures'] & { effort?: number };
  note?: string;
  /** The same entry under the same key is stored once. */
  clientKey: string;
}

export interface LoggedEntry {
  entry: TrackEntry;
  progress: TrackProgress;
  /** False for an entry that had been stored before. */
  created: boolean;
}

/** What was changed of a track: each member takes the place of the one that was there. */
interface TrackChange {
  trackId: string;
  name?: string;
  settings?: Readonly<Record<string, unknown>>;
  target?: Readonly<Record<string, unknown>> | null;
}

export const goalRoutes = {
  'personalGoals:list': route<object, PersonalGoal[]>()({
    method: 'GET',
    address: '/v1/goals',
    enveloped: true,
  }),
  'personalGoals:create': route<GoalBody, PersonalGoal>()({
    method: 'POST',
    address: '/v1/goals',
    body: (goal) => goal,
    enveloped: true,
  }),
  'personalGoals:update': route<
    { goalId: string; status?: PersonalGoal['status'] } & Partial<GoalBody>,
    PersonalGoal
  >()({
    method: 'PATCH',
    address: '/v1/goals/:goalId',
    body: ({ goalId: _goal, ...changes }) => changes,
    enveloped: true,
  }),
  'personalGoals:remove': route<{ goalId: string }, object>()({
    method: 'DELETE',
    address: '/v1/goals/:goalId',
    enveloped: true,
  }),
  /** Those with decks to learn. */
  'goals:list': route<object, PersonalGoal[]>()({
    method: 'GET',
    address: '/v1/goals',
    query: () => ({ method: 'memorize' }),
  }),

  'goalTracks:create': route<{ goalId: string } & TrackBody, GoalTrack>()({
    method: 'POST',
    address: '/v1/goals/:goalId/tracks',
    body: ({ goalId: _goal, ...track }) => track,
    enveloped: true,
  }),
  'goalTracks:update': route<TrackChange, GoalTrack>()({
    method: 'PATCH',
    address: '/v1/goal-tracks/:trackId',
    body: ({ trackId: _track, ...changes }) => changes,
    enveloped: true,
  }),
  'goalTracks:remove': route<{ trackId: string }, object>()({
    method: 'DELETE',
    address: '/v1/goal-tracks/:trackId',
    enveloped: true,
  }),
  'goalTracks:entries': route<{ trackId: string; limit: number }, TrackEntry[]>()({
    method: 'GET',
    address: '/v1/goal-tracks/:trackId/entries',
    query: ({ limit }) => ({ limit }),
    enveloped: true,
  }),
  'goalTracks:log': route<EntryBody, LoggedEntry>()({
    method: 'POST',
    address: '/v1/goal-tracks/:trackId/entries',
    body: ({ trackId: _track, ...entry }) => entry,
    enveloped: true,
  }),
  'goalTracks:removeEntry': route<{ entryId: string }, TrackProgress>()({
    method: 'DELETE',
    address: '/v1/goal-entries/:entryId',
    // What somebody has removed goes also when they leave the page before it was carried out.
    keepalive: () => true,
    enveloped: true,
  }),
  'goalTracks:addItem': route<
    { trackId: string; label: string; planned: TrackItem['planned'] },
    TrackItem
  >()({
    method: 'POST',
    address: '/v1/goal-tracks/:trackId/items',
    body: ({ label, planned }) => ({ label, planned }),
    enveloped: true,
  }),
  'goalTracks:updateItem': route<
    { itemId: string; label?: string; planned?: TrackItem['planned'] },
    TrackItem
  >()({
    method: 'PATCH',
    address: '/v1/goal-items/:itemId',
    body: ({ itemId: _item, ...changes }) => changes,
    enveloped: true,
  }),
  'goalTracks:removeItem': route<{ itemId: string }, object>()({
    method: 'DELETE',
    address: '/v1/goal-items/:itemId',
    enveloped: true,
  }),

  'goalReviews:start': route<{ goalId: string; name: string }, { nextRun: string }>()({
    method: 'POST',
    address: '/v1/goals/:goalId/review',
    body: ({ name }) => ({ name }),
    enveloped: true,
  }),
  'goalReviews:resume': route<{ scheduleId: string }, { nextRun: string }>()({
    method: 'POST',
    address: '/v1/goal-reviews/:scheduleId/resume',
    enveloped: true,
  }),
  'planProposals:accept': route<{ proposalId: string }, object>()({
    method: 'POST',
    address: '/v1/plan-proposals/:proposalId/accept',
    enveloped: true,
  }),
  'planProposals:decline': route<{ proposalId: string }, object>()({
    method: 'POST',
    address: '/v1/plan-proposals/:proposalId/decline',
    enveloped: true,
  }),
};
