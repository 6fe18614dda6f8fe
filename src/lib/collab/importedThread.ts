import {
  commentAuthorName,
  type CommentRecord,
  type ImportedComment,
} from '#lib/bridge/wire/comments.ts';

/** The most that the service takes of each. */
const NAME = 200;
const BODY = 10_000;
const REPLIES = 200;
const QUOTE = 2000;

/** What somebody has said, as a file has it. */
export interface SaidInFile {
  author: string;
  date: string;
  text: string;
}

/**
 * What a file says about one place, as the service takes it over: one thread, or none when nothing is said. What is too long
 * for one comment goes on in answers.
 */
export function importedThread(
  { key, resolved, anchor }: Pick<ImportedComment, 'key' | 'resolved' | 'anchor'>,
  said: readonly SaidInFile[],
): ImportedComment[] {
  const [head, ...replies] = said.flatMap(wordsOf);
  if (!head) return [];
  const quote = anchor && 'quote' in anchor ? anchor.quote : undefined;
  const about = anchor && quote ? { ...anchor, quote: upTo(QUOTE, quote) } : anchor;
  return [
    {
      key: key.slice(0, NAME),
      ...head,
      resolved,
      anchor: about,
      replies: replies.slice(0, REPLIES),
    },
  ];
}

const wordsOf = ({ author, date, text }: SaidInFile) =>
  piecesOf(text.trim()).map((body) => ({
    author: upTo(NAME, author.trim()),
    createdAt: instantOf(date),
    body,
  }));

function piecesOf(text: string): string[] {
  if (text === '') return [];
  const first = upTo(BODY, text);
  return [first.trim(), ...piecesOf(text.slice(first.length).trim())];
}

/** Without half a letter at its end. */
const upTo = (most: number, text: string) =>
  text.length > most ? text.slice(0, most).replace(/[\uD800-\uDBFF]$/, '') : text;

/** Files mostly write local times, without a zone. */
function instantOf(date: string): string {
  const time = new Date(date);
  return Number.isNaN(time.getTime()) ? new Date().toISOString() : time.toISOString();
}

/** Only what the store does not have: by author, text and time to the second. */
export function lackingIn(
  stored: readonly CommentRecord[],
  comments: readonly ImportedComment[],
): ImportedComment[] {
  const nameOf = (author: string, body: string, createdAt: string) =>
    [author, body, Math.floor(Date.parse(createdAt) / 1000)].join('\n');
  const known = new Set(
    stored.map((one) => nameOf(commentAuthorName(one), one.body, one.createdAt)),
  );
  return comments.filter(
    ({ author, body, createdAt }) => !known.has(nameOf(author, body, createdAt)),
  );
}
