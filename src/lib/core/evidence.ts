/** What stands beside the evidence in a signed record: it changes with the day, or speaks of the evidence itself. */
const EVIDENCE_LEFT_OUT: ReadonlySet<string> = new Set([
  'digest',
  'generatedAt',
  'signature',
  'snapshot',
]);

/** A record as its digest is made of it: the same text for whoever writes it again. */
export function evidenceOf(record: unknown): string {
  if (!isRecord(record)) return canonical(record);
  const kept = Object.entries(record).filter(([name]) => !EVIDENCE_LEFT_OUT.has(name));
  return canonical(Object.fromEntries(kept));
}

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Date);

/** JSON with sorted members and no blanks (RFC 8785). */
function canonical(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(canonical).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value) ?? 'null';
  const members = Object.entries(value)
    .toSorted(([one], [other]) => (one < other ? -1 : 1))
    .map(([name, member]) => `${JSON.stringify(name)}:${canonical(member)}`);
  return `{${members.join(',')}}`;
}
