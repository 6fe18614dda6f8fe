import { cronOfShape, shapeOfCron, type CadenceShape } from '#lib/core/cron/cronRules.ts';
import type { CampaignSessions } from '../records.ts';

export const RHYTHMS = ['none', 'day', 'week', 'fortnight'] as const;

export interface SessionsForm {
  rhythm: (typeof RHYTHMS)[number];
  /** 0 is Sunday. */
  weekday: number;
  /** Such as "08:30". */
  time: string;
}

export const DEFAULT_SESSIONS_FORM: SessionsForm = { rhythm: 'week', weekday: 1, time: '08:30' };

/** Null without sessions. A cleared time is half past eight. */
export function cronOfForm({ rhythm, weekday, time }: SessionsForm): string | null {
  if (rhythm === 'none') return null;
  const [hours = '', minutes = ''] = time.split(':');
  const hour = /^\d+$/.test(hours) ? Number(hours) : 8;
  const minute = /^\d+$/.test(minutes) ? Number(minutes) : 30;
  return cronOfShape(
    rhythm === 'day' ? { every: 'day', hour, minute } : { every: 'week', weekday, hour, minute },
  );
}

export function sessionsOf(
  form: SessionsForm,
  tz: string,
): Omit<CampaignSessions, 'nextSessionAt'> | null {
  const cron = cronOfForm(form);
  return cron === null ? null : { cron, tz, everyWeeks: form.rhythm === 'fortnight' ? 2 : 1 };
}

export function sessionsFormOf(sessions: CampaignSessions | null): SessionsForm {
  if (!sessions) return { ...DEFAULT_SESSIONS_FORM, rhythm: 'none' };
  const shape = readShape(sessions.cron);
  if (!shape || !('hour' in shape)) return DEFAULT_SESSIONS_FORM;
  const time = [shape.hour, shape.minute].map((part) => `${part}`.padStart(2, '0')).join(':');
  if (shape.every === 'day') return { rhythm: 'day', weekday: 1, time };
  if (shape.every !== 'week') return DEFAULT_SESSIONS_FORM;
  const rhythm = sessions.everyWeeks > 1 ? 'fortnight' : 'week';
  return { rhythm, weekday: shape.weekday, time };
}

function readShape(cron: string): CadenceShape | null {
  try {
    return shapeOfCron(cron);
  } catch {
    // The usual form stands there then.
    return null;
  }
}
