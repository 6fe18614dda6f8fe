import { SECRET_REASONS, type SecretFault } from '#lib/bridge/wire/secrets.ts';
import { SITES_MISSING } from './secretStores.ts';

/** Why a secret was not kept, as the key of a text. */
export type SecretRefusalKey =
  `vault.refusal.${SecretFault | 'siteUnavailable' | 'answerNotSent' | 'failed'}`;

/** The text for a reason that the service gave. */
export function secretRefusalKey(reason: string | undefined): SecretRefusalKey {
  if (reason === SITES_MISSING) return 'vault.refusal.siteUnavailable';
  for (const [fault, known] of Object.entries(SECRET_REASONS)) {
    if (known === reason) return `vault.refusal.${fault as SecretFault}`;
  }
  return 'vault.refusal.failed';
}
