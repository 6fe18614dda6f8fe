import * as v from 'valibot';
import {
  count,
  instantOrNull,
  numberOrNull,
  text,
  textOrNull,
  trueOnly,
} from '#lib/bridge/channels/members.ts';
import type { AuditRecord } from '#lib/audit/auditRecord.ts';

const list = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.fallback(v.array(v.object(entries)), () => []);

const sheet = v.object({
  name: text,
  teamName: textOrNull,
  deckName: textOrNull,
  threshold: count,
  launchedAt: instantOrNull,
  endsOn: textOrNull,
  /** Too few have answered for figures to say nothing of one of them. */
  withheld: trueOnly,
  participants: list({
    pseudonym: text,
    joinedAt: instantOrNull,
    answers: numberOrNull,
    right: numberOrNull,
    recall: numberOrNull,
    lastAnswerAt: instantOrNull,
    test: numberOrNull,
  }),
  weeks: list({ week: count, answers: count, right: count }),
  snapshot: v.object({
    participants: count,
    retention: numberOrNull,
    adherence: numberOrNull,
    atRisk: numberOrNull,
    dueCards: numberOrNull,
  }),
});

/** What a signed record says of a campaign. */
export const campaignSheetOf = (record: AuditRecord): v.InferOutput<typeof sheet> =>
  v.parse(sheet, record);
