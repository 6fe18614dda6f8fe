import * as v from 'valibot';
import { parseCalendarDay } from '#lib/core/dates/calendarDay.ts';
import { resolveZone, wallClockOf, zonedToUtc } from '#lib/core/dates/zones.ts';
import { tool, type ToolCall } from '../../area/tool.ts';
import { noteEvent, startOfEvent } from '../../projects/events.ts';
import { profileValue } from '../../settings/profile.ts';
import { threads } from '../threads.ts';

/** What agents do with the dates of a project. */
export const dateTools = {
  note_date: tool({
    does: 'Notes a date among those of the project that this conversation belongs to. Use it without being asked whenever the person names the date of something that matters there, such as a deadline, or says that one has moved.',
    args: v.object({
      title: v.pipe(
        v.string(),
        v.trim(),
        v.minLength(1),
        v.maxLength(200),
        v.description('What takes place, in a few words of the person; the same words move it'),
      ),
      day: v.pipe(
        v.string(),
        v.regex(/^(\d{4}-)?\d{2}-\d{2}$/),
        v.description('As 2027-05-12; without a year, as 05-12, it is the next such day'),
      ),
      time: v.optional(
        v.pipe(
          v.string(),
          v.regex(/^(([01]\d|2[0-3]):[0-5]\d)?$/),
          v.description('On the clock of the person, as 19:00; none when it takes the whole day'),
        ),
      ),
    }),
    changes: 'files',
    takes(call, { title, day, time }) {
      const projectId = projectOf(call);
      const noted = projectId ? startOfEvent(call.service, projectId, title) : undefined;
      const isMoved = noted !== undefined && noted !== startOf(call, day, time);
      return isMoved ? [{ name: title, how: 'overwrite' }] : [];
    },
    act(call, { title, day: named, time }) {
      const { service, run } = call;
      const { accountId, threadId } = run;
      const projectId = projectOf(call);
      if (!projectId) return { ok: false, output: 'This conversation belongs to no project.' };
      const startsAt = startOf(call, named, time);
      if (startsAt === undefined) return { ok: false, output: `There is no such day: ${named}.` };
      return {
        ok: true,
        output: `Noted: ${title}, ${[named, time].filter(Boolean).join(' ')}.`,
        store() {
          noteEvent(service, accountId, { projectId, threadId, title, startsAt, allDay: !time });
          return [];
        },
      };
    },
  }),
};

const projectOf = ({ service, run }: ToolCall) =>
  threads.find(service, run.accountId, run.threadId)?.data.projectId;

/** In epoch milliseconds; undefined for a day that there is not. */
function startOf({ service, run }: ToolCall, named: string, time?: string): number | undefined {
  const zone = resolveZone(profileValue(service, run.accountId, 'timezone'));
  const day = dayNamed(named, service.clock.now(), zone);
  // A whole day is held by its noon, which falls on it in nearly every other zone too.
  const [hour = 12, minute = 0] = time ? time.split(':').map(Number) : [];
  return day ? zonedToUtc(day.year, day.month, day.day, hour, minute, zone) : undefined;
}

/** A day without a year is the next one, or today. */
function dayNamed(named: string, now: number, zone: string) {
  if (named.length > 5) return parseCalendarDay(named);
  const today = wallClockOf(now, zone);
  const isPast = named < `${twoDigits(today.month)}-${twoDigits(today.day)}`;
  // The next 29 February may be years away.
  const years = Array.from({ length: 9 }, (_, later) => today.year + Number(isPast) + later);
  return years.map((year) => parseCalendarDay(`${year}-${named}`)).find((day) => day !== null);
}

const twoDigits = (part: number) => String(part).padStart(2, '0');
