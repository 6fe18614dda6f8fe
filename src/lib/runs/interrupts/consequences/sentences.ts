/*
 * Puts a consequence into words for one reader. consequenceTitle makes the headline;
 * consequenceSentences makes what follows in a fixed order, the place, the contents and then the
 * outcome, and consequenceLines gives the outcome alone. Texts are looked up by key, and some keys
 * are built from the value itself, so a new act, link scope or place service also needs its entry
 * in the dictionary. The standing of the reader travels along to wherever a person or a drive is
 * named.
 */
import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import { formatBytes, formatNumber } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { Consequence, Holds, Outcome } from './consequence.ts';
import { accessName, drivePlaceText, type Standing } from './places.ts';

/** In whose words a consequence is told. */
export interface Reader {
  t: Translate;
  locale: string;
  zone: string;
  standing: Standing;
}

export function consequenceTitle({ act, item, outcome }: Consequence, reader: Reader): string {
  const { t, standing } = reader;
  const name = item.name || t('interrupt.consequence.untitled');
  // Only deletions are titled by kind. A file's kind is not in the table, so the lookup gives
  // undefined and the general title for the act is used.
  const deletes = act === 'delete' ? DELETE_TITLES[item.kind] : undefined;
  if (deletes) return t(`interrupt.consequence.title.${deletes}`, { name });
  // Only these two outcomes concern one single holder of access, whom the title can name; for the
  // others the name stays empty.
  const whose = outcome.kind === 'role_changed' || outcome.kind === 'access_removed';
  const who = whose ? accessName(outcome.who, t, standing) : '';
  return t(`interrupt.consequence.title.${act}`, { name, who });
}

const DELETE_TITLES: Partial<Record<string, 'deleteFolder' | 'deleteCalendar' | 'deleteEvent'>> = {
  folder: 'deleteFolder',
  calendar: 'deleteCalendar',
  event: 'deleteEvent',
};

/** Everything that there is to know before a yes: where it is, what it holds, what will happen. */
export function consequenceSentences(consequence: Consequence, reader: Reader): string[] {
  // Either can be undefined, when the place or the contents are unknown, and is then left out.
  const around = [placeSentence(consequence.place, reader), holdsText(consequence.holds, reader)];
  return [
    ...around.filter((sentence) => sentence !== undefined),
    ...consequenceLines(consequence, reader),
  ];
}

export function consequenceLines(
  { item, outcome }: Pick<Consequence, 'item' | 'outcome'>,
  { t, standing }: Reader,
): string[] {
  switch (outcome.kind) {
    case 'new_folder':
      return [t('interrupt.consequence.newFolder')];
    case 'renamed':
      return [t('interrupt.consequence.renamed', { name: outcome.newName })];
    case 'moved':
      return [t('interrupt.consequence.moved', { place: drivePlaceText(outcome.to, t, standing) })];
    case 'copied': {
      const place = drivePlaceText(outcome.to, t, standing);
      return [t('interrupt.consequence.copied', { place, name: outcome.name })];
    }
    case 'to_recycle_bin':
      return [
        t('interrupt.consequence.recycleBin'),
        ...(outcome.sharedWithOthers ? [t('interrupt.consequence.sharedLoses')] : []),
      ];
    case 'access_given': {
      const { role, sendInvitation, message } = outcome;
      const who = outcome.who.map((one) => accessName(one, t, standing)).join(', ');
      // Any role but "write" is told as reading. The invitation line is there in both cases, so
      // that a person also learns when nobody gets a mail; an empty message is left out like a
      // missing one.
      return [
        t(`interrupt.consequence.${role === 'write' ? 'willWrite' : 'willRead'}`, { who }),
        t(`interrupt.consequence.${sendInvitation ? 'invitationSent' : 'invitationNotSent'}`),
        ...(message ? [t('interrupt.consequence.message', { message })] : []),
      ];
    }
    case 'role_changed': {
      const { from, to } = outcome;
      // Only a known and different former role counts as a change. From read to write gives
      // "roleToWrite"; from null or write to write gives "roleSetWrite".
      if (from !== null && from !== to) {
        return [t(`interrupt.consequence.${to === 'write' ? 'roleToWrite' : 'roleToRead'}`)];
      }
      return [t(`interrupt.consequence.${to === 'write' ? 'roleSetWrite' : 'roleSetRead'}`)];
    }
    case 'access_removed':
      return [
        outcome.who.kind === 'link'
          ? t('interrupt.consequence.linkLoses')
          : t('interrupt.consequence.personLoses', { name: item.name }),
      ];
    case 'link_created':
      return [t(`interrupt.consequence.link.${outcome.scope}.${outcome.type}`)];
    case 'deleted_with_events':
    case 'deleted_in_outlook_too':
      return calendarLines(outcome, t);
    case 'event_deleted':
      return eventLines(outcome, t);
  }
}

/**
 * Undefined means that there is nothing to tell. An empty calendar or folder is a fact of its own
 * and gets a sentence without a number.
 */
export function holdsText(holds: Holds | null, { t, locale }: Reader): string | undefined {
  switch (holds?.kind) {
    case undefined:
      return undefined;
    case 'events':
      return holds.count === 0
        ? t('interrupt.consequence.holdsEventsNone')
        : t('interrupt.consequence.holdsEvents', { n: holds.count });
    case 'when':
      return whenText(holds, t, locale);
    case 'size':
      return t('interrupt.consequence.holdsSize', { size: formatBytes(holds.sizeBytes, locale) });
    case 'folder': {
      const { directCount, sizeBytes } = holds;
      const size = formatBytes(sizeBytes, locale);
      // The counts 0 and 1 have texts of their own, and the empty one leaves out the size too.
      // From 2 on, the number is written in the manner of the locale.
      if (directCount === 0) return t('interrupt.consequence.holdsEmpty');
      if (directCount === 1) return t('interrupt.consequence.holdsItemsOne', { size });
      const count = formatNumber(directCount, locale);
      return t('interrupt.consequence.holdsItems', { count, size });
    }
  }
}

/** The time as it stands on the event's own clock, wherever the reader is. */
function whenText(
  { start, allDay }: Extract<Holds, { kind: 'when' }>,
  t: Translate,
  locale: string,
) {
  // A bare date has ten characters and gets midnight added; a longer start is expected to end in
  // minutes, as in T09:30. Read as UTC and written as UTC, 09:30 stays 09:30 in whatever time zone
  // the reader is.
  const minutes = start.length === 10 ? `${start}T00:00` : start;
  const instant = Date.parse(`${minutes}:00Z`);
  // Returns the start as it was given, because formatting an invalid time would throw.
  if (Number.isNaN(instant)) return start;
  const style = { dateStyle: 'full', timeZone: 'UTC' } as const;
  const written = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(formatLocale(locale), options).format(instant);
  // An event that lasts all day shows its date only, as the midnight added above is not a real
  // time.
  if (!allDay) return written({ ...style, timeStyle: 'short' });
  return t('interrupt.consequence.holdsAllDay', { date: written(style) });
}

function placeSentence(place: Consequence['place'], { t, standing }: Reader): string | undefined {
  if (!place) return undefined;
  // A drive place has neither of the two keys, so both tests must come before the drive text,
  // which needs driveName and path.
  if ('service' in place) return t(`interrupt.consequence.place.${place.service}`);
  if ('calendar' in place)
    return t('interrupt.consequence.place.calendar', { name: place.calendar });
  return t('interrupt.consequence.place.drive', { place: drivePlaceText(place, t, standing) });
}

function eventLines(
  { outlook, told }: Extract<Outcome, { kind: 'event_deleted' }>,
  t: Translate,
): string[] {
  // What is deleted comes first, then who hears of it, and last that it cannot be undone.
  return [
    t(`interrupt.consequence.${outlook ? 'eventDeletedOutlookToo' : 'eventDeleted'}`),
    told === 0
      ? t('interrupt.consequence.nobodyTold')
      : t('interrupt.consequence.guestsTold', { n: told }),
    t('interrupt.consequence.cannotUndo'),
  ];
}

function calendarLines(
  { kind, deleted, kept }: Extract<Outcome, { deleted: number }>,
  t: Translate,
): string[] {
  // In Outlook, 5 deleted and 2 kept give four lines: deleted with 5 events, 2 kept, gone from
  // Outlook too, cannot be undone. With 0 and 0 outside Outlook only the first and the last
  // remain, the first without a number.
  return [
    deleted === 0
      ? t('interrupt.consequence.calendarDeleted')
      : t('interrupt.consequence.calendarDeletedWithEvents', { n: deleted }),
    ...(kept > 0 ? [t('interrupt.consequence.eventsKept', { n: kept })] : []),
    ...(kind === 'deleted_in_outlook_too' ? [t('interrupt.consequence.calendarOutlookToo')] : []),
    t('interrupt.consequence.cannotUndo'),
  ];
}
