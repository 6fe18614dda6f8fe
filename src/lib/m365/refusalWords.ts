import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

const WORDS = new Map<string, PlainTextKey>([
  ['reconnect', 'connectors.microsoft.reconnectRequired'],
  ['not_connected', 'connectors.microsoft.notConnected'],
  ['throttled', 'artifacts.microsoft.throttled'],
  ['unconfigured', 'connectors.microsoft.notEnabled'],
  ['forbidden', 'artifacts.microsoft.forbidden'],
  ['reauthorize', 'artifacts.microsoft.reauthorizeDenied'],
  ['organization_forbids_service', 'artifacts.microsoft.organizationForbids'],
  ['organization_tenant_only', 'artifacts.microsoft.organizationTenant'],
]);

/** What a person reads when OneDrive or SharePoint answers with a reason in place of files. */
export function refusalWords(reason: string): PlainTextKey {
  return WORDS.get(reason) ?? 'artifacts.microsoft.unavailable';
}
