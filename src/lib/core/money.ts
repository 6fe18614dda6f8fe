import { writeNumber } from '@dovrane/ui/dates/numbers.ts';

const WITHOUT_MINOR_UNIT = new Set(['JPY', 'KRW', 'CLP', 'ISK', 'VND']);

/** An amount in the minor unit of its currency, as people write it: 1999 in CHF is "CHF 19.99". */
export function formatMoney(amountMinor: number, currency: string, locale: string): string {
  const digits = WITHOUT_MINOR_UNIT.has(currency.toUpperCase()) ? 0 : 2;
  const amount = amountMinor / 10 ** digits;
  try {
    return writeNumber(amount, locale, { style: 'currency', currency });
  } catch {
    // The platform knows no such currency or language.
    return `${amount.toFixed(digits)} ${currency}`;
  }
}
