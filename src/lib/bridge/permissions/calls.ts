import { subjectOf, type Subject } from './ruledTools.ts';

/** One thing that a call touches. A call is allowed when rules allow each, and denied when one denies any. */
export interface Aim {
  subject: Subject;
  value: string;
  /** It can do more than it shows, so that only a rule on the whole tool allows it. */
  unclear?: boolean;
}

const MEMBERS: Record<Subject, readonly string[]> = {
  command: ['command'],
  path: ['path', 'src', 'dest', 'source', 'destination', 'from', 'to'],
  host: ['host', 'url', 'urls', 'src'],
  recipient: ['to', 'cc', 'bcc'],
  text: ['name', 'query', 'title', 'id'],
};

export function aimsOf(toolName: string, params: Readonly<Record<string, unknown>>): Aim[] {
  const subject = subjectOf(toolName);
  const values = MEMBERS[subject].flatMap((member) => textsOf(params[member]));
  switch (subject) {
    case 'command':
      return values.flatMap(commandAims);
    case 'path':
      return values.map((value) => ({ subject, ...plainPath(value) }));
    case 'host':
      return values.map((value) => ({ subject, ...hostAt(value) }));
    case 'recipient':
      return values.map((value) => ({ subject, ...mailAddress(value) }));
    case 'text':
      return values.map((value) => ({ subject, value }));
  }
}

function textsOf(value: unknown): string[] {
  if (typeof value === 'string') return value.trim() === '' ? [] : [value.trim()];
  if (Array.isArray(value)) return value.flatMap(textsOf);
  const named = typeof value === 'object' && value !== null && 'address' in value;
  return named ? textsOf(value.address) : [];
}

/** The commands of a shell line, one by one. */
function commandAims(line: string): Aim[] {
  // Quoted text is none of the shell's signs, unless the shell fills in something itself. After a
  // backslash or in a comment, what looks like a quote is none.
  const code = line.replace(/'[^']*'|"[^"$`\\]*"/g, (quoted) => '_'.repeat(quoted.length));
  const unclear = /['"`<>\\#]|\$[({]/.test(code);
  const aims: Aim[] = [];
  let from = 0;
  const add = (to: number) => {
    const value = line.slice(from, to).trim().replace(/\s+/g, ' ');
    if (value !== '') aims.push({ subject: 'command', value, ...(unclear && { unclear }) });
  };
  for (const { index, 0: sign } of code.matchAll(/[;&|\n()`]/g)) {
    add(index);
    from = index + sign.length;
  }
  add(line.length);
  return aims;
}

/** A path from the folder of the conversation; one that climbs out of it stays as it is. */
function plainPath(path: string): Omit<Aim, 'subject'> {
  const segments: string[] = [];
  for (const segment of path.replaceAll('\\', '/').split('/')) {
    if (segment === '' || segment === '.') continue;
    if (segment !== '..') segments.push(segment);
    else if (segments.pop() === undefined) return { value: path, unclear: true };
  }
  return { value: segments.join('/') };
}

function hostAt(address: string): Omit<Aim, 'subject'> {
  const url = address.includes('://') ? address : `https://${address}`;
  return URL.canParse(url)
    ? { value: new URL(url).hostname.toLowerCase() }
    : { value: address, unclear: true };
}

/** "Ada <ada@example.org>" as "ada@example.org". */
function mailAddress(written: string): Omit<Aim, 'subject'> {
  const value = (/<([^<>]+)>\s*$/.exec(written)?.[1] ?? written).trim().toLowerCase();
  return { value };
}
