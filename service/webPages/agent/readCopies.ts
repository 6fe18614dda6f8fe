import type { ActingCall } from '../../area/tool.ts';

/** What each run has read of the files of a page, by path: the base of what it writes as a whole. */
const copies = new Map<string, Map<string, string>>();
const MOST = 100;

/** After a new start of the service, agents read again. */
export function readCopies({ run }: ActingCall, artifactId: string): Map<string, string> {
  const key = `${run.id} ${artifactId}`;
  const known = copies.get(key) ?? new Map<string, string>();
  copies.delete(key);
  copies.set(key, known);
  const [oldest] = copies.keys();
  if (copies.size > MOST && oldest !== undefined) copies.delete(oldest);
  return known;
}
