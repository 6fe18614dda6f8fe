import * as v from 'valibot';
import {
  gitCredentialSchema,
  SECRET_REASONS,
  type GitCredential,
  type SecretOrder,
  type SecretPage,
  type SecretRecord,
} from '#lib/bridge/wire/secrets.ts';
import { iso } from '../common/clock.ts';
import { refuseStale, type WriteConditions } from '../common/etag.ts';
import { recordKind, type Stored } from '../common/records.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { part, statement, words, type SqlPart } from '../common/sqlPart.ts';
import { openSeal } from './seal.ts';

const secretSchema = v.object({
  locked: v.string(),
  /** What it signs in to; one that is not for Git has none. */
  gitHost: v.optional(v.nullable(gitCredentialSchema), null),
});
type Secret = v.InferOutput<typeof secretSchema>;

// The live event says that there is news, and no more.
const secrets = recordKind('secret', secretSchema, () => [
  { type: 'settings.changed', data: { about: 'secrets' } },
]);
/** Apart from the secret itself, whose ETag a run must not change. */
const uses = recordKind('secret-use', v.object({}), () => []);

const MOST_SECRETS = 2000;

export interface SecretQuery {
  start: number;
  limit: number;
  /** A part of the name or of the host. */
  q: string;
  sort: SecretOrder;
}

/** One page; however many there are, only its own rows are read as a whole. */
export function listSecrets(service: Service, accountId: string, query: SecretQuery): SecretPage {
  const { start, limit, q, sort } = query;
  const { sql } = service.database;
  const wanted = part`account_id = ${accountId} AND kind = 'secret' AND ${matching(q)}`;
  const count = sql.get(...statement(part`SELECT COUNT(*) AS total FROM records WHERE ${wanted}`));
  const rows = sql.all(
    ...statement(
      part`SELECT id FROM records AS secret WHERE ${wanted}
        ORDER BY ${words(ORDERS[sort])}, id LIMIT ${limit} OFFSET ${start}`,
    ),
  );
  const items = v.parse(idsSchema, rows).flatMap((id) => findSecret(service, accountId, id) ?? []);
  return { items, total: v.parse(totalSchema, count), start, limit };
}

const idsSchema = v.array(
  v.pipe(
    v.object({ id: v.string() }),
    v.transform(({ id }) => id),
  ),
);
const totalSchema = v.pipe(
  v.object({ total: v.number() }),
  v.transform(({ total }) => total),
);

function matching(q: string): SqlPart {
  if (q === '') return words('TRUE');
  const host = words(`json_extract(data, '$.gitHost.hostname')`);
  return part`(instr(id, upper(${q})) > 0 OR instr(${host}, lower(${q})) > 0)`;
}

const REPLACED = 'CASE WHEN version > 1 THEN updated_at END';
const USED = `(SELECT used.updated_at FROM records AS used WHERE used.account_id = secret.account_id
  AND used.kind = 'secret-use' AND used.id = secret.id)`;

/** What never happened comes last, whichever way the list runs. */
const ORDERS: Record<SecretOrder, string> = {
  name: 'id',
  '-name': 'id DESC',
  updatedAt: `${REPLACED} NULLS LAST`,
  '-updatedAt': `${REPLACED} DESC NULLS LAST`,
  lastUsedAt: `${USED} NULLS LAST`,
  '-lastUsedAt': `${USED} DESC NULLS LAST`,
};

export function findSecret(
  service: Service,
  accountId: string,
  name: string,
): SecretRecord | undefined {
  const secret = secrets.find(service, accountId, name);
  return secret && recordOf(service, accountId, secret);
}

interface NewValue {
  /** Sealed already. */
  locked: string;
  /** Left out, a secret keeps what it has. */
  gitHost?: GitCredential | undefined;
}

/** Makes a secret, or puts another value in the place of the one that it has. */
export function keepSecret(
  service: Service,
  accountId: string,
  name: string,
  { locked, gitHost }: NewValue,
  conditions: WriteConditions,
): SecretRecord | Refusal {
  return service.database.transaction(() => {
    const known = secrets.find(service, accountId, name);
    const stale = refuseStale(conditions, known?.etag);
    if (stale) {
      const creates = conditions.ifNoneMatch !== undefined;
      const reason = SECRET_REASONS[creates ? 'exists' : known ? 'changedMeanwhile' : 'notFound'];
      return { ...stale, reason };
    }
    const refused = refuseHost(service, accountId, known, gitHost);
    if (refused) return refused;
    if (!known && countSecrets(service, accountId) >= MOST_SECRETS) {
      return refuse(409, 'There are too many secrets.', { reason: SECRET_REASONS.tooMany });
    }
    const secret: Secret = { locked, gitHost: gitHost ?? known?.data.gitHost ?? null };
    const kept = secrets.put(service, accountId, name, secret);
    return kept.ok ? recordOf(service, accountId, kept) : kept;
  });
}

/** A secret stays with its host, and a host has one secret. */
function refuseHost(
  service: Service,
  accountId: string,
  known: Stored<Secret> | undefined,
  gitHost: GitCredential | undefined,
): Refusal | undefined {
  if (!gitHost) return undefined;
  const { hostname } = gitHost;
  if (known) {
    if (known.data.gitHost?.hostname === hostname) return undefined;
    const reason = SECRET_REASONS.gitHostImmutable;
    return refuse(409, 'The host of a secret does not change.', { reason });
  }
  const taken = service.database.sql.get`SELECT id FROM records WHERE account_id = ${accountId}
    AND kind = 'secret' AND json_extract(data, '$.gitHost.hostname') = ${hostname}`;
  if (!taken) return undefined;
  const reason = SECRET_REASONS.gitHostTaken;
  return refuse(409, 'Another secret is for this host.', { reason });
}

export function removeSecret(
  service: Service,
  accountId: string,
  name: string,
): Refusal | undefined {
  return service.database.transaction(() => {
    const removed = secrets.remove(service, accountId, name);
    if (!removed.ok) return { ...removed, reason: SECRET_REASONS.notFound };
    uses.remove(service, accountId, name);
    return undefined;
  });
}

/** A run got the secret. */
export function noteSecretUse(service: Service, accountId: string, name: string): void {
  uses.put(service, accountId, name, {});
}

function countSecrets({ database: { sql } }: Service, accountId: string): number {
  return v.parse(
    totalSchema,
    sql.get`SELECT COUNT(*) AS total FROM records
      WHERE account_id = ${accountId} AND kind = 'secret'`,
  );
}

function recordOf(service: Service, accountId: string, secret: Stored<Secret>): SecretRecord {
  const { id: name, version, createdAt, updatedAt, etag, data } = secret;
  return {
    name,
    createdAt: iso(createdAt),
    updatedAt: version === 1 ? null : iso(updatedAt),
    lastUsedAt: iso(uses.find(service, accountId, name)?.updatedAt ?? null),
    etag,
    gitHost: data.gitHost,
  };
}

/** A secret with its value. Only those may have one who cut it out of whatever they pass on. */
export interface OpenSecret {
  name: string;
  value: string;
  gitHost: GitCredential | null;
}

export function openSecrets(service: Service, accountId: string): OpenSecret[] {
  const known = secrets.all(service, accountId);
  if (known.length === 0) return [];
  const seal = openSeal(service.folder);
  return known.flatMap(({ id: name, data: { locked, gitHost } }) => {
    try {
      return { name, value: seal.open(locked), gitHost };
    } catch (error) {
      console.error(`The secret ${name} cannot be opened:`, error);
      return [];
    }
  });
}
