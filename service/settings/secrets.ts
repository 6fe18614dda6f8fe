import * as v from 'valibot';
import { SECRET_REASONS, type SecretRecord } from '#lib/bridge/wire/secrets.ts';
import { iso } from '../common/clock.ts';
import type { WriteConditions } from '../common/etag.ts';
import { recordKind, type Stored } from '../common/records.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';

// No live event tells of a secret.
const secrets = recordKind('secret', v.object({ locked: v.string() }), () => []);
/** Apart from the secret itself, whose ETag a run must not change. */
const uses = recordKind('secret-use', v.object({}), () => []);

const MOST_SECRETS = 500;

export function findSecret(
  service: Service,
  accountId: string,
  name: string,
): SecretRecord | undefined {
  const secret = secrets.find(service, accountId, name);
  return secret && recordOf(service, accountId, secret);
}

/** Keeps a value that is locked already. */
export function keepSecret(
  service: Service,
  accountId: string,
  name: string,
  locked: string,
  conditions: WriteConditions,
): SecretRecord | Refusal {
  const known = secrets.find(service, accountId, name);
  if (!known && secrets.all(service, accountId).length >= MOST_SECRETS) {
    return refuse(409, 'There are too many secrets.', { reason: SECRET_REASONS.tooMany });
  }
  const stored = secrets.put(service, accountId, name, { locked }, conditions);
  if (stored.ok) return recordOf(service, accountId, stored);
  const creates = conditions.ifNoneMatch !== undefined;
  const reason = SECRET_REASONS[creates ? 'exists' : known ? 'changedMeanwhile' : 'notFound'];
  return { ...stored, reason };
}

/** A run got the secret. */
export function noteSecretUse(service: Service, accountId: string, name: string): void {
  uses.put(service, accountId, name, {});
}

function recordOf(service: Service, accountId: string, secret: Stored<unknown>): SecretRecord {
  const { id: name, version, createdAt, updatedAt, etag } = secret;
  return {
    name,
    createdAt: iso(createdAt),
    updatedAt: version === 1 ? null : iso(updatedAt),
    lastUsedAt: iso(uses.find(service, accountId, name)?.updatedAt ?? null),
    etag,
  };
}
