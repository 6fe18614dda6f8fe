import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';

/** When a mail was sent, as its sender's program wrote it; empty where that is no date. */
export function mailDate(written: string | null): string {
  const instant = Date.parse(written ?? '');
  if (Number.isNaN(instant)) return '';
  const style = { dateStyle: 'medium', timeStyle: 'short', timeZone: pageZone() } as const;
  return dateFormat(currentLocale(), style).format(instant);
}
