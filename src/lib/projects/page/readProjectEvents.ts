import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { dayBoundsOf } from '#lib/core/dates/calendarDay.ts';
import type { ProjectEvent } from '../channels.ts';

/** How many of the next dates a project shows. */
const NEXT_EVENTS = 5;

export interface UpcomingEvent extends Pick<ProjectEvent, 'title' | 'startsAt' | 'allDay'> {
  id: string;
}

/** The next dates, from the beginning of today on; null when they cannot be read. */
export async function readProjectEvents(
  bridge: RouteBridge,
  projectId: string,
  now: number,
  zone: string,
): Promise<UpcomingEvent[] | null> {
  const from = new Date(dayBoundsOf(now, zone).from).toISOString();
  try {
    const events = await bridge.invoke('event:list', { projectId, from, limit: NEXT_EVENTS });
    return events
      .filter(({ title }) => title !== '')
      .map(({ eventId: id, title, startsAt, allDay }) => ({ id, title, startsAt, allDay }));
  } catch {
    return null; // The page stands without them.
  }
}
