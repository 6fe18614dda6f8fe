import * as v from 'valibot';
import { part, words, type SqlPart } from '../../common/sqlPart.ts';
import type { Service } from '../../common/service.ts';
import { fault, type Fault } from './fault.ts';
import { itemsWhere, nameKey, type Item } from './items.ts';

/** A token of a longer listing is good for so long. */
const TOKEN_LIFE_MS = 15 * 60_000;

const tokenSchema = v.pipe(
  v.string(),
  v.transform((token) => Buffer.from(token, 'base64url').toString()),
  v.parseJson(),
  v.strictObject({
    /** When it was given. */
    at: v.number(),
    column: v.picklist(['name_key', 'modified_at', 'size']),
    descending: v.boolean(),
    /** Where the last page ended, as it stood there then. */
    value: v.union([v.string(), v.number()]),
    id: v.string(),
    /** How many came on the pages before. */
    seen: v.number(),
  }),
);
type Token = v.InferOutput<typeof tokenSchema>;

export interface Order {
  column: Token['column'];
  descending: boolean;
}

export interface ItemPage {
  ok: true;
  items: Item[];
  /** Reads on after the last one; whatever comes or goes meanwhile, none is skipped or told twice. */
  token: string | undefined;
}

interface Wanted {
  /** The order, or where another page ended. */
  from: Order | string;
  size: number;
  /** No page goes beyond so many. */
  most?: number;
  where: SqlPart;
  keeps?(item: Item): boolean;
}

export function pageOfItems(
  service: Service,
  { from, size, most = Infinity, where, keeps }: Wanted,
): ItemPage | Fault {
  const now = service.clock.now();
  const last = typeof from === 'string' ? v.safeParse(tokenSchema, from) : undefined;
  if (last && !last.success) return fault(400, 'invalidRequest');
  if (last && last.output.at + TOKEN_LIFE_MS < now) return fault(410, 'resyncRequired');
  const before = last?.output;
  const { column, descending } = before ?? (typeof from === 'string' ? BY_NAME : from);

  const by = words(column);
  const way = words(descending ? 'DESC' : 'ASC');
  const after = before
    ? part`(${by}, id) ${words(descending ? '<' : '>')} (${before.value}, ${before.id})`
    : words('TRUE');
  // What only reading tells cannot be left to the database.
  const limit = keeps ? -1 : size + 1;
  const rows = itemsWhere(
    service,
    part`${where} AND deleted_at IS NULL AND ${after} ORDER BY ${by} ${way}, id ${way} LIMIT ${limit}`,
  );
  const found = keeps ? rows.filter(keeps) : rows;

  const seen = (before?.seen ?? 0) + Math.min(size, found.length);
  const items = found.slice(0, size);
  const end = items.at(-1);
  const goesOn = found.length > size && seen < most;
  const token = end && goesOn && writeToken({ at: now, column, descending, seen }, end);
  return { ok: true, items, token: token || undefined };
}

export const BY_NAME: Order = { column: 'name_key', descending: false };

function writeToken(place: Omit<Token, 'value' | 'id'>, { id, ...item }: Item): string {
  const value = {
    name_key: nameKey(item.name),
    modified_at: item.modifiedAt,
    size: item.size,
  }[place.column];
  const token: Token = { ...place, value, id };
  return Buffer.from(JSON.stringify(token)).toString('base64url');
}
