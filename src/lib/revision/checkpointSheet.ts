import * as v from 'valibot';
import { instant, numberOrNull, text, trueOnly } from '#lib/bridge/channels/members.ts';
import type { AuditRecord } from '#lib/audit/auditRecord.ts';

const list = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.fallback(v.array(v.object(entries)), () => []);

const sheet = v.object({
  title: text,
  createdAt: instant,
  passScore: numberOrNull,
  questions: list({ front: text, expected: text }),
  attempts: list({
    endedAt: instant,
    score: numberOrNull,
    passed: trueOnly,
    answers: list({
      front: text,
      said: text,
      expected: text,
      correct: v.fallback(v.nullable(v.boolean()), null),
    }),
  }),
});

/** What a signed record says of a test. */
export const checkpointSheetOf = (record: AuditRecord): v.InferOutput<typeof sheet> =>
  v.parse(sheet, record);
