import type { GoalTrack, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { addDays, weekAfter } from '@dovrane/engines/goals/days.ts';
import * as v from 'valibot';
import { tool, type CallingRun, type ToolResult } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { accountOfGoals } from '../accountOfGoals.ts';
import { entriesOf } from '../entries.ts';
import { findGoal, goalsOf } from '../goals.ts';
import { createTrack } from '../makeTrack.ts';
import { propose } from '../proposals.ts';
import { todayOf } from '../tellGoal.ts';
import { rethinkPlan } from './rethinkPlan.ts';
import { sketchPlan } from './sketchPlan.ts';

/** A record, or its JSON: models write either. What is in it is checked by whoever stores it, who says what is wrong. */
const loose = (holds: string) =>
  v.pipe(
    v.union([
      v.record(v.string(), v.unknown()),
      v.pipe(v.string(), v.parseJson(), v.record(v.string(), v.unknown())),
    ]),
    v.description(holds),
  );

const goalId = v.string();
const LOOKS_BACK = 13;
const MOST_ENTRIES = 20;

export const coachTools = {
  goal_read: tool({
    does: 'Reads a goal of the person with its tracks, how far they are, and what was logged in the last two weeks. Without an id: lists their goals.',
    args: v.object({ goalId: v.optional(goalId) }),
    ownWords: true,
    act({ service, run }, { goalId }) {
      const { accountId } = run;
      if (!goalId) {
        const goals = goalsOf(service, accountId).map(({ id, title, status, deadline }) => {
          return { id, title, status, deadline };
        });
        return {
          ok: true,
          output: goals.length > 0 ? JSON.stringify(goals) : 'There is no goal yet.',
        };
      }
      const goal = findGoal(service, accountId, goalId);
      if (!goal) return { ok: false, output: 'There is no such goal.' };
      const { tracks = [], cadences: _, ...members } = goal;
      const today = todayOf(service, accountId);
      const told = tracks.map((track) => toldOf(service, accountId, track, today));
      return { ok: true, output: JSON.stringify({ today, ...members, tracks: told }) };
    },
  }),

  goal_track_add: tool({
    does: 'Adds a track to a goal when the person has asked for a plan. The skill “Coach” says what a track holds.',
    args: v.object({ goalId, track: loose('method, name, settings, target, items') }),
    ownWords: true,
    act({ service, run }, { goalId, track }) {
      const made = createTrack(service, run.accountId, goalId, track);
      if ('ok' in made) return { ok: false, output: made.detail };
      return { ok: true, output: `The track “${made.name}” stands. Its id is ${made.id}.` };
    },
  }),

  plan_propose: tool({
    does: 'Proposes changes of what is planned for a goal. Nothing changes until the person accepts them on their page of goals.',
    args: v.object({
      goalId,
      proposal: loose('sentence, changes: kind, trackId, week or itemId, after'),
    }),
    ownWords: true,
    act({ service, run }, { goalId, proposal }) {
      if (!findGoal(service, run.accountId, goalId))
        return { ok: false, output: 'There is no such goal.' };
      const made = propose(service, run.accountId, goalId, proposal);
      if ('ok' in made) return { ok: false, output: made.detail };
      return { ok: true, output: 'It waits for the person’s answer: tell them so.' };
    },
  }),

  /** The plan of a coach without a model: a line for each track. */
  goal_sketch: tool({
    does: 'Plans a goal that has no tracks.',
    played: true,
    args: v.object({ goalId }),
    ownWords: true,
    act: ({ service, run }, { goalId }) =>
      aboutGoal(service, run, goalId, (goal, today) =>
        goal.tracks?.length === 0
          ? sketchPlan(goal, today, run.locale)
              .map((track) => JSON.stringify(track))
              .join('\n')
          : '',
      ),
  }),

  /** What a coach without a model would change; nothing as long as the plan fits. */
  goal_rethink: tool({
    does: 'Compares what was planned for a goal with what was done.',
    played: true,
    args: v.object({ goalId }),
    ownWords: true,
    act: ({ service, run }, { goalId }) =>
      aboutGoal(service, run, goalId, (goal, today) => {
        const rethought = rethinkPlan(goal, today, run.locale);
        return rethought ? JSON.stringify(rethought) : '';
      }),
  }),

  /** Tells the person in their language. */
  goal_account: tool({
    does: 'Says what was done for a goal, or for all of them.',
    played: true,
    args: v.object({ goalId, isNew: v.optional(v.boolean(), false) }),
    ownWords: true,
    act: ({ service, run: { accountId, locale } }, { goalId, isNew }) => ({
      ok: true,
      output: accountOfGoals(service, accountId, locale, { goalId, isNew }),
    }),
  }),
};

export type GoalTools = typeof coachTools;

/** Without the long lists that pages draw. */
function toldOf(service: Service, accountId: string, track: GoalTrack, today: string): object {
  const { id, name, method, settings, target, items, progress } = track;
  const entries = entriesOf(service, accountId, id, MOST_ENTRIES);
  const since = addDays(today, -LOOKS_BACK);
  const logged = 'ok' in entries ? [] : entries.filter(({ occurredAt }) => occurredAt >= since);
  return {
    id,
    name,
    method,
    settings,
    target,
    items: items.map(({ position: _place, ...item }) => item),
    progress: {
      ...progress,
      points: undefined,
      days: undefined,
      items: undefined,
      ...(progress?.method === 'train' && {
        weeks: progress.weeks.filter(({ week }) => week >= weekAfter(today, -4)).slice(0, 8),
      }),
    },
    entries: logged.map(({ id: _id, kind: _kind, ...entry }) => entry),
  };
}

function aboutGoal(
  service: Service,
  { accountId }: CallingRun,
  goalId: string,
  answer: (goal: PersonalGoal, today: string) => string,
): ToolResult {
  const goal = goalId ? findGoal(service, accountId, goalId) : undefined;
  return { ok: true, output: goal ? answer(goal, todayOf(service, accountId)) : '' };
}
