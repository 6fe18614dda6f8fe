import * as v from 'valibot';
import type { Connector } from './connector.ts';

/** Where a listing goes on, for the page: the other side's own address, and how much came before. */
const cursorSchema = v.pipe(
  v.string(),
  v.transform((cursor) => Buffer.from(cursor, 'base64url').toString()),
  v.parseJson(),
  v.strictObject({ next: v.pipe(v.string(), v.url()), seen: v.number() }),
);
export type Cursor = v.InferOutput<typeof cursorSchema>;

export const writeCursor = (cursor: Cursor) =>
  Buffer.from(JSON.stringify(cursor)).toString('base64url');

/** Undefined for what is none: the person's token goes to the file API alone. */
export function readCursor({ server }: Connector, cursor: string): Cursor | undefined {
  const read = v.safeParse(cursorSchema, cursor);
  if (!read.success) return undefined;
  const next = new URL(read.output.next).href;
  return next.startsWith(`${server.api}/`) ? { ...read.output, next } : undefined;
}
