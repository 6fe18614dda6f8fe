/*
 * Translates an operation that waits for approval into one uniform description: what is done, to
 * which item, where, what it holds, what comes of it and what to stress. consequenceOf sorts by
 * kind and hands over to the calendar or the Microsoft 365 branch. The latter describes the item
 * itself and takes act, outcome and emphasis from changeOf. No wording is made here: kinds, names
 * and raw numbers are passed on, and sentences.ts turns them into text.
 */
import type {
  AccessTarget,
  CalendarOperation,
  DrivePlace,
  LinkScope,
  LinkType,
  M365Operation,
  Operation,
  Role,
} from '#lib/bridge/interrupts/operations.ts';

/** What an operation does, and to what. */
export interface Consequence {
  act:
    | 'create_folder'
    | 'rename'
    | 'move'
    | 'copy'
    | 'delete'
    | 'invite'
    | 'change_role'
    | 'remove_access'
    | 'create_link';
  /** The kind is "folder", "calendar", "event" or that of a file. */
  item: { name: string; kind: string };
  /**
   * Null for an event that names no calendar.
   */
  place: Place | null;
  /**
   * Null when neither a size nor a count of entries is known.
   */
  holds: Holds | null;
  outcome: Outcome;
  /** What the person must not overlook. */
  emphasis: readonly ('outside_organization' | 'anyone_with_link')[];
}

/**
 * Told apart by the key that is present, not by a shared tag: placeSentence tests for "service",
 * then for "calendar", and takes the rest for a drive place. A new member must not reuse those two
 * keys.
 */
export type Place = DrivePlace | { service: 'dovrane' | 'outlook' } | { calendar: string };

export type Holds =
  | { kind: 'events'; count: number }
  | { kind: 'when'; start: string; allDay: boolean }
  | { kind: 'size'; sizeBytes: number }
  | { kind: 'folder'; sizeBytes: number; directCount: number };

export type Outcome =
  | { kind: 'new_folder' }
  | { kind: 'renamed'; newName: string }
  | { kind: 'moved'; to: DrivePlace }
  | { kind: 'copied'; to: DrivePlace; name: string }
  | { kind: 'to_recycle_bin'; sharedWithOthers: boolean }
  | {
      kind: 'access_given';
      who: readonly AccessTarget[];
      role: Role;
      sendInvitation: boolean;
      message: string | null;
    }
  | { kind: 'role_changed'; who: AccessTarget; from: Role | null; to: Role }
  | { kind: 'access_removed'; who: AccessTarget }
  | { kind: 'link_created'; scope: LinkScope; type: LinkType }
  | { kind: 'deleted_with_events' | 'deleted_in_outlook_too'; deleted: number; kept: number }
  | { kind: 'event_deleted'; outlook: boolean; told: number };

/** Undefined for what changes no item, or could not be read. */
export function consequenceOf(operation: Operation | undefined): Consequence | undefined {
  if (!operation) return undefined;
  switch (operation.kind) {
    // These kinds get no consequence. Files are described by m365FileFacts instead, and losses and
    // intrusions by riskTitle and riskLines.
    case 'm365_upload':
    case 'm365_update':
    case 'm365_unreadable':
    case 'previewed':
    case 'loss':
    case 'intrusion':
      return undefined;
    case 'calendar_delete':
    case 'event_delete':
    case 'calendar_unreadable':
    case 'event_unreadable':
      return calendarConsequence(operation);
    // Narrowing leaves just the Microsoft 365 kinds here. A new kind outside that union fails to
    // compile at this call until it gets a case of its own.
    default:
      return m365Consequence(operation);
  }
}

export function m365Consequence(operation: M365Operation): Consequence {
  // A folder that is yet to be made has no item record, so this must come before operation.item is
  // read. It also narrows the type to what changeOf accepts.
  if (operation.kind === 'm365_folder_create') {
    const { name, place } = operation;
    const item = { name, kind: 'folder' };
    const outcome = { kind: 'new_folder' } as const;
    return { act: 'create_folder', item, place, holds: null, outcome, emphasis: [] };
  }
  const { name, kind, place, sizeBytes, directCount } = operation.item;
  const size = sizeBytes ?? 0;
  // The count of entries decides first, and the test must stay a strict one against null: an empty
  // folder has directCount 0 and would otherwise be described as a file. A file of 2048 bytes has
  // a null count and becomes { kind: 'size', sizeBytes: 2048 }.
  const holds: Holds | null =
    directCount !== null
      ? { kind: 'folder', sizeBytes: size, directCount }
      : sizeBytes !== null
        ? { kind: 'size', sizeBytes }
        : null;
  return { item: { name, kind }, place, holds, ...changeOf(operation) };
}

export function calendarConsequence(operation: CalendarOperation): Consequence | undefined {
  switch (operation.kind) {
    case 'calendar_delete': {
      // With 5 events deleted and 2 kept, the calendar is said to hold 7, while the outcome
      // carries 5 and 2 separately.
      const { name, source: service, eventCount: deleted, keptCount: kept, outlook } = operation;
      return {
        act: 'delete',
        item: { name, kind: 'calendar' },
        place: { service },
        holds: { kind: 'events', count: deleted + kept },
        outcome: {
          kind: outlook ? 'deleted_in_outlook_too' : 'deleted_with_events',
          deleted,
          kept,
        },
        emphasis: [],
      };
    }
    case 'event_delete': {
      // The attendees are a number, passed on as how many people are told. An empty calendar name
      // gives no place, just as a missing one does.
      const { title: name, calendar, start, allDay, outlook, attendees: told } = operation;
      return {
        act: 'delete',
        item: { name, kind: 'event' },
        place: calendar ? { calendar } : null,
        holds: { kind: 'when', start, allDay },
        outcome: { kind: 'event_deleted', outlook, told },
        emphasis: [],
      };
    }
    case 'calendar_unreadable':
    case 'event_unreadable':
      return undefined;
  }
}

/**
 * The part that depends on the kind of change; m365Consequence spreads it next to item, place and
 * holds.
 */
type Change = Pick<Consequence, 'act' | 'outcome' | 'emphasis'>;

/**
 * There is no default, so that the compiler points out a new kind that has no case yet.
 */
function changeOf(operation: Exclude<M365Operation, { kind: 'm365_folder_create' }>): Change {
  switch (operation.kind) {
    case 'm365_rename':
      return change('rename', { kind: 'renamed', newName: operation.newName });
    case 'm365_move':
      return change('move', { kind: 'moved', to: operation.to });
    case 'm365_copy':
      return change('copy', { kind: 'copied', to: operation.to, name: operation.name });
    case 'm365_delete': {
      const { sharedWithOthers } = operation;
      return change('delete', { kind: 'to_recycle_bin', sharedWithOthers });
    }
    case 'm365_share_invite': {
      const { recipients, role, sendInvitation, message, outsideOrganization } = operation;
      // Gives recipients the shape of people who already have access, so that accessName can name
      // both. The recipient is spread last: its own fields win over these defaults.
      const who = recipients.map(
        (one) => ({ kind: 'person', displayName: null, role, ...one }) as const,
      );
      const outcome = { kind: 'access_given', who, role, sendInvitation, message } as const;
      return change('invite', outcome, outsideOrganization && 'outside_organization');
    }
    case 'm365_share_role': {
      const { target: who, role: to } = operation;
      // The former role is what the target holds now. It may be null, and consequenceLines then
      // speaks of a role being set, not changed.
      const outcome = { kind: 'role_changed', who, from: who.role, to } as const;
      return change('change_role', outcome, who.external && 'outside_organization');
    }
    case 'm365_share_remove':
      return change('remove_access', { kind: 'access_removed', who: operation.target });
    case 'm365_share_link': {
      const { scope, type, anonymous } = operation;
      const outcome = { kind: 'link_created', scope, type } as const;
      return change('create_link', outcome, anonymous && 'anyone_with_link');
    }
  }
}

/**
 * Callers pass a condition joined to a name by &&, so false means that nothing is stressed. An
 * anonymous link gives ['anyone_with_link'], any other link an empty list.
 */
function change(
  act: Consequence['act'],
  outcome: Outcome,
  emphasis: Consequence['emphasis'][number] | false = false,
): Change {
  return { act, outcome, emphasis: emphasis ? [emphasis] : [] };
}
