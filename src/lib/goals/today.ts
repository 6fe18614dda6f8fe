import { pageZone } from '#lib/bridge/loads/zone.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';

/** The calendar day that it is for the person. */
export const today = (): string => calendarDayOf(Date.now(), pageZone());
