import { expect, test } from 'vitest';
import { cellDisplayText } from './cellDisplayText.ts';
import { shorterDates } from './dateTexts.ts';

const LOCALES = ['fr', 'en', 'de', 'it', 'es', 'pt'];
const ACCOUNTING = String.raw`_-* #,##0.00\ "€"_-;\-* #,##0.00\ "€"_-;_-* "-"??\ "€"_-;_-@_-`;

/** One text for all languages, or those of French, English, German, Italian, Spanish and Portuguese. */
test.each<[numFmt: string, value: number, shown: string | string[]]>([
  [
    'dd/mm/yyyy;@',
    45000,
    ['15/03/2023', '15/03/2023', '15.03.2023', '15/03/2023', '15/03/2023', '15/03/2023'],
  ],
  [
    String.raw`[$-F800]dddd\,\ mmmm\ dd\,\ yyyy`,
    45000.75,
    ['15/03/2023', '15/03/2023', '15.03.2023', '15/03/2023', '15/03/2023', '15/03/2023'],
  ],
  ['[$-409]h:mm AM/PM;@', 0.75, '18:00'],
  [
    String.raw`#,##0.00\ [$€-407]`,
    1234.5,
    ['1 234,50 €', '1,234.50 €', '1.234,50 €', '1.234,50 €', '1.234,50 €', '1.234,50 €'],
  ],
  [
    '#,##0.00;[Red]-#,##0.00',
    -1234.5,
    ['-1 234,50', '-1,234.50', '-1.234,50', '-1.234,50', '-1.234,50', '-1.234,50'],
  ],
  [ACCOUNTING, -20, ['-20,00 €', '-20.00 €', '-20,00 €', '-20,00 €', '-20,00 €', '-20,00 €']],
  [ACCOUNTING, 0, '- €'],
  [String.raw`_(* #,##0_);_(* \(#,##0\);_(* "-"_);_(@_)`, -5, '(5)'],
  [String.raw`_(* #,##0_);_(* \(#,##0\);_(* "-"_);_(@_)`, 0, '-'],
  ['[<1]0%;0" ×"', 7, '7 ×'],
  ['0;;;@', -3, ''],
  ['0.0,,"M"', 1_234_567, ['1,2M', '1.2M', '1,2M', '1,2M', '1,2M', '1,2M']],
  ['00000', 1000, '01000'],
  ['0.##', 3, '3'],
  ['# ?/?', 0.5, ['0,5', '0.5', '0,5', '0,5', '0,5', '0,5']],
  ['General" km"', 12, '12 km'],
])('%s shows %d as people mean it', (numFmt, value, shown) => {
  const cell = { type: 'n', value: String(value), numFmt };
  const texts = LOCALES.map((locale) => cellDisplayText(cell, { locale }).replaceAll(/\s/g, ' '));
  expect(texts).toEqual(typeof shown === 'string' ? LOCALES.map(() => shown) : shown);
});

test.each([
  ['d-mmm', 'en', ['15 Mar', '15/03', '15/03']],
  ['mmm-yy', 'fr', ['mars 23', '03/23', '03/23']],
  ['dd/mm/yyyy h:mm', 'de', ['15.3.2023', '15.3.2023', '15.3.23']],
  ['0.00', 'en', []],
])('a date as %s takes less room in %s', (numFmt, locale, shorter) => {
  const cell = { type: 'n', value: '45000', numFmt };
  expect(shorterDates(cell, { locale, date1904: false })).toEqual(shorter);
});
