import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import {
  readGitCredential,
  secretNameFault,
  secretValueFault,
  type GitCredential,
} from '#lib/bridge/wire/secrets.ts';
import { DEP_SECRETS } from '#lib/core/loadKeys.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import type { BridgedAction } from '#lib/loading/formAction.ts';
import { secretRefusalKey, type SecretRefusalKey } from '../secretRefusal.ts';
import { personSecretStore } from '../secretStores.ts';
import { dialogHref } from './vaultQuery.ts';

/** What the forms of the vault come back with when they are refused. */
export interface VaultAnswer extends Record<string, unknown> {
  refusal?: SecretRefusalKey;
}

const shared = { success: () => settingsHref('secrets'), invalidates: DEP_SECRETS } as const;

/** Adds a secret; with the ETag of one that there is, replaces its value. */
export const writeSecretAction: BridgedAction = {
  ...shared,
  async submit(form, bridge, action) {
    const refused = await write(form, bridge);
    return refused ?? { ok: true, location: dialogHref(action) };
  },
};

export const revokeSecretAction: BridgedAction = {
  ...shared,
  async submit(form, bridge, action) {
    try {
      await bridge.invoke('secret:remove', { name: textOf(form, 'name') });
      return { ok: true, location: dialogHref(action) };
    } catch (failure) {
      return refuse(secretRefusalKey(failureReason(failure)), failureStatus(failure));
    }
  },
};

async function write(form: FormData, bridge: Bridge) {
  const etag = textOf(form, 'etag');
  const name = textOf(form, 'name').trim().toUpperCase();
  const value = textOf(form, 'value');
  const fault = secretNameFault(name) ?? secretValueFault(value);
  if (fault) return refuse(`vault.refusal.${fault}`);
  let gitHost: GitCredential | undefined;
  if (form.has('git')) {
    gitHost = readGitCredential(textOf(form, 'host'), textOf(form, 'username'));
    if (!gitHost) return refuse('vault.refusal.gitHostInvalid');
  }
  const store = personSecretStore(bridge);
  const stored = await (etag === ''
    ? store.create(name, value, gitHost)
    : store.replace(name, value, etag, gitHost));
  return stored.ok ? undefined : refuse(secretRefusalKey(stored.reason), stored.status);
}

function refuse(refusal: SecretRefusalKey, status = 400) {
  const data: VaultAnswer = { refusal };
  return { ok: false, status, data } as const;
}

function textOf(form: FormData, member: string): string {
  const value = form.get(member);
  return typeof value === 'string' ? value : '';
}
