import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import { OUTSIDE_KINDS, type Outside } from '#lib/bridge/wire/outsideHosts.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';

/** "Not loaded from the web: pictures and fonts (a.example, b.example)" */
export function outsideWords(outside: readonly Outside[]): string {
  const list = new Intl.ListFormat(formatLocale(currentLocale()), { type: 'conjunction' });
  const kinds = OUTSIDE_KINDS.filter((kind) => outside.some((one) => one.kind === kind));
  return t('artifactPanel.pageLacks', {
    things: list.format(kinds.map((kind) => t(`artifactPanel.pageLacking.${kind}`))),
    hosts: [...new Set(outside.map(({ host }) => host))].join(', '),
  });
}
