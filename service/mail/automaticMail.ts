/**
 * Whether nobody waits for an answer; headers by their names in small letters. Lists to which people write are left out: whoever
 * writes there is a person.
 */
export function isAutomatic(headers: ReadonlyMap<string, string>, from: string): boolean {
  if (/^(no-?reply|do-?not-?reply|mailer-daemon|postmaster)\b/i.test(from)) return true;
  const submitted = headers.get('auto-submitted') ?? 'no';
  if (!/^no\b/i.test(submitted)) return true;
  if (headers.has('list-post')) return false;
  return headers.has('list-unsubscribe') || /^(bulk|junk)/i.test(headers.get('precedence') ?? '');
}
