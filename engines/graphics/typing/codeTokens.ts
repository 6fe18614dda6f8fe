import { ByteOffsets } from '../../text/byteOffsets.ts';

export interface CodeToken {
  /** Bytes of UTF-8. */
  start: number;
  end: number;
  kind: 'comment' | 'string' | 'number' | 'keyword';
}

/** What stands out in code, whatever its language. */
export function codeTokens(code: string): CodeToken[] {
  const places = new ByteOffsets(code);
  return [...code.matchAll(TOKEN)].flatMap(({ 0: text, index, groups }): CodeToken[] => {
    const kind = kindOf(text, groups);
    const [start, end] = [places.toBytes(index), places.toBytes(index + text.length)];
    return kind ? [{ start, end, kind }] : [];
  });
}

function kindOf(text: string, groups: Record<string, string> = {}): CodeToken['kind'] | undefined {
  if (groups['word'] !== undefined) return KEYWORDS.has(text) ? 'keyword' : undefined;
  if (groups['number'] !== undefined) return 'number';
  return groups['string'] === undefined ? 'comment' : 'string';
}

const TOKEN =
  /(?<comment>\/\/[^\n]*|\/\*[^]*?(?:\*\/|$))|(?<string>"(?:\\[^]?|[^\\"])*"?|'(?:\\[^]?|[^\\'])*'?|`(?:\\[^]?|[^\\`])*`?)|(?<number>\d[\d.]*)|(?<word>[A-Za-z_$][\w$]*)/g;

const KEYWORDS = new Set(
  `abstract and as async await break case catch class const continue debugger def default defer del delete do
  elif else end enum except export extends extern false False final finally fn for foreach from func function
  global go goto if impl implements import in include instanceof interface is lambda let loop match module mut
  namespace new nil None nonlocal not null operator or package pass private protected pub public raise return
  select self static struct super switch template then this throw throws trait true True try type typedef
  typeof undefined union unless until use using var virtual void when where while with yield
  SELECT FROM WHERE INSERT INTO UPDATE DELETE CREATE TABLE JOIN ON GROUP BY ORDER LIMIT VALUES SET AND OR NOT NULL`.split(
    /\s+/,
  ),
);
