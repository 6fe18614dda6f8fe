import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import { CONNECTOR_FAULTS, type ConnectorFault } from '#lib/bridge/wire/connectors.ts';
import { DEP_CONNECTIONS } from '#lib/core/loadKeys.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import type { BridgedAction } from '#lib/loading/formAction.ts';
import { settingsQueryHref, type PageAddress } from '../settingsQueryHref.ts';

/** The list with a dialog over it, or with none. */
export function dialogHref(
  address: PageAddress,
  dialog: { new?: ''; key?: string; leave?: string } = {},
): string {
  return settingsQueryHref(address, { new: null, key: null, leave: null, ...dialog });
}

export type RefusedConnection = ConnectorFault | 'failed';

interface Answer extends Record<string, unknown> {
  refusal?: RefusedConnection;
}

const shared = { success: () => settingsHref('connectors'), invalidates: DEP_CONNECTIONS } as const;

export const connectAction: BridgedAction = {
  ...shared,
  async submit(form, bridge, action) {
    try {
      const [address, key] = ['address', 'key'].map((name) => String(form.get(name) ?? '').trim());
      await bridge.invoke('connector:connect', { address: address ?? '', key });
      return { ok: true, location: dialogHref(action) };
    } catch (failure) {
      return refuse(failure);
    }
  },
};

export const disconnectAction: BridgedAction = {
  ...shared,
  async submit(form, bridge, action) {
    try {
      await bridge.invoke('connector:disconnect', { id: String(form.get('id')) });
    } catch (failure) {
      // Somebody else was faster.
      if (failureStatus(failure) !== 404) return refuse(failure);
    }
    return { ok: true, location: dialogHref(action) };
  },
};

function refuse(failure: unknown) {
  const reason = failureReason(failure);
  const faults = Object.keys(CONNECTOR_FAULTS) as ConnectorFault[];
  const refusal = faults.find((fault) => CONNECTOR_FAULTS[fault] === reason) ?? 'failed';
  const data: Answer = { refusal };
  return { ok: false, status: failureStatus(failure), data } as const;
}
