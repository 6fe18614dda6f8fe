export interface PathMention {
  path: string;
  line?: number;
  lineEnd?: number;
}

/**
 * A path with an extension, from the root or through a folder, and lines after it. The limits keep
 * long texts without any path quick to read.
 */
const MENTION = /((?:\/|[\w-]{1,255}\/)[\w./-]{1,1000}\.[a-z]\w{0,7})(?::(\d+)(?:-(\d+|EOF))?)?/i;
/** Looks like a path from its slashes on, and leads elsewhere. */
const WEB_ADDRESS = /\b[a-z][a-z\d+.-]{0,30}:\/\/\S+/gi;

/** The first file that a text names, with the lines after it: "src/main.ts:12-40". */
export function pathMentionOf(text: string): PathMention | null {
  const [, path, line, lineEnd] = MENTION.exec(text.replace(WEB_ADDRESS, ' ')) ?? [];
  if (path === undefined) return null;
  const last = Number(lineEnd);
  return {
    path,
    ...(line !== undefined && { line: Number(line) }),
    ...(Number.isFinite(last) && { lineEnd: last }),
  };
}
