import type { FoundPlace } from '#lib/area/librarySource.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { CONNECTORS_PATH, microsoftReconnectHref } from '../microsoftConnectorRoutes.ts';
import { refusalWords } from '../refusalWords.ts';

/** Says why a place found nothing, and how that can be mended. */
export function refusalOf(reason: string): NonNullable<FoundPlace['refusal']> {
  return { text: translate(refusalWords(reason)), action: helpFor(reason) };
}

function helpFor(reason: string) {
  if (reason === 'not_connected') {
    return { label: translate('connectors.microsoft.connect'), href: CONNECTORS_PATH };
  }
  if (reason !== 'reconnect' && reason !== 'reauthorize') return undefined;
  const here = location.pathname + location.search;
  return { label: translate('connectors.microsoft.reconnect'), href: microsoftReconnectHref(here) };
}
