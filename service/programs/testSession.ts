import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { Program, ProgramEnrolment, ProgramSession } from '#lib/programs/records.ts';
import type { RunningService } from '../startService.ts';
import { todayOf } from '../goals/tellGoal.ts';
import type { Person } from '../testService.ts';

const ask = async <Answer>(person: Person, method: string, path: string, body?: unknown) =>
  (await person.json(method, `/v1${path}`, body)) as Answer;

export const SPEC: ProgramSpec = {
  goal: { title: 'Run five kilometres', category: 'health', deadlineDays: 56 },
  tracks: [
    {
      key: 'stretch',
      name: 'Stretch',
      method: 'habit',
      settings: { rhythm: { every: 'day' } },
      target: { regularity: 0.8 },
    },
    {
      key: 'runs',
      name: 'Runs',
      method: 'train',
      settings: {
        weeks: Array.from({ length: 8 }, (_, week) => ({ week, km: 5 + week, sessions: 3 })),
      },
      items: [{ key: 'easy', label: 'Easy', planned: {} }],
    },
    {
      key: 'steps',
      name: 'Steps',
      method: 'milestones',
      items: [
        { key: 'shoes', label: 'Shoes', planned: { dueDay: 3 } },
        { key: 'race', label: 'Race', planned: { dueDay: 50 } },
      ],
    },
    {
      key: 'weight',
      name: 'Weight',
      method: 'measure',
      settings: { unit: 'kg', better: 'down' },
    },
  ],
  decks: [],
  resources: [],
};

/** A programme of somebody, published, with a session that begins today. */
export async function leadSession(
  { service }: RunningService,
  leader: Person,
  spec = SPEC,
  more: object = {},
) {
  const { id: programId } = await ask<Program>(leader, 'POST', '/programs', { title: 'Five' });
  const publish = async (next: ProgramSpec): Promise<string> => {
    await leader.json('PUT', `/v1/programs/${programId}/draft`, next);
    await leader.json('POST', `/v1/programs/${programId}/publish`);
    const { published } = await ask<Program>(leader, 'GET', `/programs/${programId}`);
    return published?.id ?? '';
  };
  const session = await ask<ProgramSession>(leader, 'POST', '/program-sessions', {
    programId,
    title: 'Spring',
    versionId: await publish(spec),
    mode: 'cohort',
    startsOn: todayOf(service, leader.accountId),
    maxParticipants: 30,
    ...more,
  });
  const join = async (person: Person, wishes: object = {}): Promise<ProgramEnrolment> => {
    const link = `/program-links/${session.linkToken}/join`;
    const { id } = await ask<{ id: string }>(person, 'POST', link);
    return ask(person, 'POST', `/program-enrolments/${id}/accept`, wishes);
  };
  return { programId, session, publish, join };
}
