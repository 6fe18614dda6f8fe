import { formatByteSize } from '@dovrane/ui/dates/counts.ts';
import { writeNumber } from '@dovrane/ui/dates/numbers.ts';

export function formatNumber(
  number: number,
  locale: string,
  options?: Intl.NumberFormatOptions,
): string {
  return writeNumber(number, locale, options);
}

export function formatOneDecimal(number: number, locale: string): string {
  return writeNumber(number, locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });
}

export const formatBytes = formatByteSize;

/** The line under a file's name: when it was changed, and its size; what is not known is left out. */
export function fileMetaLine(
  modified: string,
  bytes: number | null | undefined,
  locale: string,
): string {
  return [modified, bytes ? formatBytes(bytes, locale) : ''].filter(Boolean).join(' · ');
}
