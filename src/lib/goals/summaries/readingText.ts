import { isPairUnit, type MeasureUnit } from '@dovrane/engines/goals/contract.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';

/** Written alike in all our languages. */
const SIGNS: Partial<Record<MeasureUnit, string>> = {
  kg: 'kg',
  cm: 'cm',
  mmHg: 'mmHg',
  bpm: 'bpm',
  km: 'km',
  min: 'min',
  h: 'h',
};
const CURRENCIES: Partial<Record<MeasureUnit, string>> = { eur: 'EUR', chf: 'CHF', usd: 'USD' };

/** "72.5 kg", "120/80 mmHg"; a change is written with its sign. */
export function readingText(
  { value, value2 }: { value: number; value2?: number | null | undefined },
  unit: MeasureUnit,
  locale: string,
  isChange = false,
): string {
  const options: Intl.NumberFormatOptions = {
    maximumFractionDigits: 3,
    ...(isChange && { signDisplay: 'exceptZero' }),
  };
  const currency = CURRENCIES[unit];
  if (currency) {
    const style = { style: 'currency', currency, minimumFractionDigits: 0 } as const;
    return formatNumber(value, locale, { ...options, ...style, maximumFractionDigits: 2 });
  }
  if (unit === 'percent')
    return formatNumber(value / 100, locale, { ...options, style: 'percent' });
  const values = isPairUnit(unit) && typeof value2 === 'number' ? [value, value2] : [value];
  const figures = values.map((one) => formatNumber(one, locale, options)).join('/');
  return SIGNS[unit] ? `${figures}\u00A0${SIGNS[unit]}` : figures;
}
