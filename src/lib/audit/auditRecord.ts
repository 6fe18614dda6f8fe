import * as v from 'valibot';

const signature = v.object({ alg: v.literal('Ed25519'), keyId: v.string(), value: v.string() });

/** As the service signed it: it is kept and written out as it came. */
export const auditRecord = v.looseObject({
  digest: v.fallback(v.string(), ''),
  /** Whatever else stands there counts as none. */
  signature: v.optional(v.unknown()),
});
export type AuditRecord = v.InferOutput<typeof auditRecord>;

export type AuditSignature = v.InferOutput<typeof signature>;

export const signatureOf = (record: AuditRecord): AuditSignature | null =>
  v.is(signature, record.signature) ? record.signature : null;

/** Without what would give an answer away. */
export const blankOutGaps = (text: string): string => text.replace(/\{\{\d+\}\}/g, '___');
