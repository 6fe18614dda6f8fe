import * as v from 'valibot';
import { count, numberOrNull, text, textOrNull, trueOnly } from '../channels/members.ts';
import { listOf, maybe } from './lenient.ts';

/** What an agent is about to do, in the records that an approval carries; `kind` tells them apart. */

/** A folder in Microsoft 365. */
const drivePlaceSchema = v.object({
  /** Null for the person's own drive. */
  driveName: textOrNull,
  /** The folders that lead there, joined with slashes; empty at the top. */
  path: text,
  /** The site to which a named drive belongs. */
  siteName: textOrNull,
  /** How many others see what is in the folder. */
  readers: numberOrNull,
});
export type DrivePlace = v.InferOutput<typeof drivePlaceSchema>;

const driveItemSchema = v.object({
  name: text,
  /** "folder", or the kind of a file. */
  kind: text,
  place: drivePlaceSchema,
  sizeBytes: numberOrNull,
  /** What a folder holds, not counting what is in the folders below it. */
  directCount: numberOrNull,
});

const role = v.fallback(v.picklist(['read', 'write']), 'read');
const linkScope = v.fallback(v.picklist(['anonymous', 'organization', 'users']), 'users');
const linkType = v.fallback(v.picklist(['view', 'edit']), 'view');
export type Role = v.InferOutput<typeof role>;
export type LinkScope = v.InferOutput<typeof linkScope>;
export type LinkType = v.InferOutput<typeof linkType>;

/** What somebody may do now; null for more or less than reading and writing. */
const presentRole = v.fallback(v.nullable(v.picklist(['read', 'write'])), null);

/** Whose access changes. */
const targetSchema = v.variant('kind', [
  v.object({
    kind: v.literal('person'),
    address: text,
    displayName: textOrNull,
    external: trueOnly,
    role: presentRole,
  }),
  v.object({
    kind: v.literal('link'),
    scope: linkScope,
    external: trueOnly,
    role: presentRole,
  }),
]);
export type AccessTarget = v.InferOutput<typeof targetSchema>;

const m365Operations = [
  v.object({ kind: v.literal('m365_folder_create'), name: text, place: drivePlaceSchema }),
  v.object({ kind: v.literal('m365_rename'), item: driveItemSchema, newName: text }),
  v.object({ kind: v.literal('m365_move'), item: driveItemSchema, to: drivePlaceSchema }),
  v.object({
    kind: v.literal('m365_copy'),
    item: driveItemSchema,
    to: drivePlaceSchema,
    name: text,
  }),
  v.object({ kind: v.literal('m365_delete'), item: driveItemSchema, sharedWithOthers: trueOnly }),
  v.object({
    kind: v.literal('m365_share_invite'),
    item: driveItemSchema,
    recipients: listOf(v.object({ address: text, external: trueOnly })),
    role,
    sendInvitation: trueOnly,
    message: textOrNull,
    outsideOrganization: trueOnly,
  }),
  v.object({
    kind: v.literal('m365_share_role'),
    item: driveItemSchema,
    target: targetSchema,
    role,
  }),
  v.object({ kind: v.literal('m365_share_remove'), item: driveItemSchema, target: targetSchema }),
  v.object({
    kind: v.literal('m365_share_link'),
    item: driveItemSchema,
    scope: linkScope,
    type: linkType,
    anonymous: trueOnly,
  }),
] as const;

const m365FileOperations = [
  v.object({
    kind: v.literal('m365_upload'),
    name: text,
    sizeBytes: count,
    destination: drivePlaceSchema,
  }),
  v.object({
    kind: v.literal('m365_update'),
    name: text,
    sizeBytes: count,
    location: drivePlaceSchema,
    changeSummary: text,
  }),
  /** The agent could not read what it is about to change. */
  v.object({ kind: v.literal('m365_unreadable'), reason: text }),
] as const;

const wholeCount = v.pipe(v.number(), v.integer(), v.minValue(0));
const unreadableReason = v.pipe(v.string(), v.minLength(1), v.maxLength(300));

const calendarDeleteSchema = v.object({
  kind: v.literal('calendar_delete'),
  name: v.pipe(v.string(), v.minLength(1), v.maxLength(200)),
  hue: v.pipe(v.string(), v.regex(/^#[\da-f]{6}$/i)),
  source: v.picklist(['dovrane', 'outlook']),
  /** It goes in Outlook too. */
  outlook: v.boolean(),
  eventCount: wholeCount,
  /** Events of the calendar that stay. */
  keptCount: wholeCount,
});

const eventDeleteSchema = v.object({
  kind: v.literal('event_delete'),
  title: v.pipe(v.string(), v.maxLength(200)),
  /** A day, or a day and a time, as they stand in the event's own zone. */
  start: v.pipe(v.string(), v.minLength(10), v.maxLength(16)),
  allDay: v.boolean(),
  tz: v.pipe(v.string(), v.minLength(1), v.maxLength(80)),
  calendar: v.nullable(v.pipe(v.string(), v.maxLength(200))),
  outlook: v.boolean(),
  /** How many are told that it is off. */
  attendees: wholeCount,
});

const calendarOperations = [
  calendarDeleteSchema,
  eventDeleteSchema,
  v.object({ kind: v.literal('calendar_unreadable'), reason: unreadableReason }),
  v.object({ kind: v.literal('event_unreadable'), reason: unreadableReason }),
] as const;

/** What an agent asks about that has read what others say: an order may stand there. */
const riskOperations = [
  /** Of these things of the person, nothing or little would remain. */
  v.object({
    kind: v.literal('loss'),
    things: listOf(
      v.object({ name: text, how: v.fallback(v.picklist(['delete', 'overwrite']), 'overwrite') }),
    ),
  }),
  /** The thing belongs to somebody else, or to everybody. */
  v.object({ kind: v.literal('intrusion'), name: text, owner: textOrNull }),
] as const;

/** The documents that travel with a message. */
const travellingSchema = v.object({
  kind: v.literal('previewed'),
  preview: v.object({
    /** A size is null until it is known. */
    artifacts: listOf(v.object({ title: maybe(v.string()), sizeBytes: numberOrNull })),
    countedBytes: count,
    maxTotalBytes: count,
    sendMaxTotalBytes: numberOrNull,
  }),
});
export type TravellingDocuments = v.InferOutput<typeof travellingSchema>['preview'];

const m365OperationSchema = v.variant('kind', [...m365Operations]);
const m365FileSchema = v.variant('kind', [...m365FileOperations]);
const calendarOperationSchema = v.variant('kind', [...calendarOperations]);

const riskSchema = v.variant('kind', [...riskOperations]);

export type RiskOperation = v.InferOutput<typeof riskSchema>;
export type M365Operation = v.InferOutput<typeof m365OperationSchema>;
export type M365FileOperation = v.InferOutput<typeof m365FileSchema>;
export type CalendarOperation = v.InferOutput<typeof calendarOperationSchema>;

export const operationSchema = v.variant('kind', [
  ...m365Operations,
  ...m365FileOperations,
  ...calendarOperations,
  ...riskOperations,
  travellingSchema,
]);
export type Operation = v.InferOutput<typeof operationSchema>;
