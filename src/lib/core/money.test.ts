import { expect, test } from 'vitest';
import { formatMoney } from './money.ts';

test.each<[number, string, string, string]>([
  [1999, 'CHF', 'en', 'CHF 19.99'],
  [199_900, 'EUR', 'de', 'EUR 1’999.00'],
  [1999, 'JPY', 'en', 'JP¥1,999'],
  [1999, 'jpy', 'en', 'JP¥1,999'],
  [1999, 'isk', 'no such locale', '1999 isk'],
  [1999, 'coins', 'en', '19.99 coins'],
])('%d of %s in %s is %s', (amount, currency, locale, text) => {
  expect(formatMoney(amount, currency, locale).replaceAll('\u{A0}', ' ')).toBe(text);
});
