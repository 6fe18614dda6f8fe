import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { Words } from '../../area/scenario.ts';
import type { Column } from './columns.ts';
import { sumOf } from './numbers.ts';
import { amount, day, phrasesIn, plainWords, titleOf, type Phrase } from './phrases.ts';
import type { Table } from './readTable.ts';

const HEAD: Words = {
  fr: '**{{name}}** : {{rows}} {{n:ligne|lignes}}, {{columns}} {{columns:colonne|colonnes}}',
  en: '**{{name}}**: {{rows}} {{n:row|rows}}, {{columns}} {{columns:column|columns}}',
  de: '**{{name}}**: {{rows}} {{n:Zeile|Zeilen}}, {{columns}} {{columns:Spalte|Spalten}}',
  it: '**{{name}}**: {{rows}} {{n:riga|righe}}, {{columns}} {{columns:colonna|colonne}}',
  es: '**{{name}}**: {{rows}} {{n:fila|filas}}, {{columns}} {{columns:columna|columnas}}',
  pt: '**{{name}}**: {{rows}} {{n:linha|linhas}}, {{columns}} {{columns:coluna|colunas}}',
};

const SUM: Words = {
  fr: '{{title}} : {{sum}} au total, de {{least}} à {{most}}',
  en: '{{title}}: {{sum}} in total, from {{least}} to {{most}}',
  de: '{{title}}: {{sum}} insgesamt, von {{least}} bis {{most}}',
  it: '{{title}}: {{sum}} in totale, da {{least}} a {{most}}',
  es: '{{title}}: {{sum}} en total, de {{least}} a {{most}}',
  pt: '{{title}}: {{sum}} no total, de {{least}} a {{most}}',
};

const RANGE: Words = {
  fr: '{{title}} : de {{least}} à {{most}}',
  en: '{{title}}: from {{least}} to {{most}}',
  de: '{{title}}: von {{least}} bis {{most}}',
  it: '{{title}}: da {{least}} a {{most}}',
  es: '{{title}}: de {{least}} a {{most}}',
  pt: '{{title}}: de {{least}} a {{most}}',
};

const DATES: Words = {
  fr: '{{title}} : du {{first}} au {{last}}',
  en: '{{title}}: {{first}} to {{last}}',
  de: '{{title}}: {{first}} bis {{last}}',
  it: '{{title}}: dal {{first}} al {{last}}',
  es: '{{title}}: del {{first}} al {{last}}',
  pt: '{{title}}: de {{first}} a {{last}}',
};

const STRANGE: Words = {
  fr: '{{title}} : {{n}} {{n:cellule n’est pas un nombre et ne compte pas|cellules ne sont pas des nombres et ne comptent pas}}',
  en: '{{title}}: {{n}} {{n:cell is no number and does not count|cells are no numbers and do not count}}',
  de: '{{title}}: {{n}} {{n:Zelle ist keine Zahl und zählt nicht mit|Zellen sind keine Zahlen und zählen nicht mit}}',
  it: '{{title}}: {{n}} {{n:cella non è un numero e non conta|celle non sono numeri e non contano}}',
  es: '{{title}}: {{n}} {{n:celda no es un número y no cuenta|celdas no son números y no cuentan}}',
  pt: '{{title}}: {{n}} {{n:célula não é um número e não conta|células não são números e não contam}}',
};

const UNSURE_NUMBERS: Words = {
  fr: '{{title}} : j’y lis le signe entre les chiffres comme un séparateur de milliers ; il pourrait aussi précéder des décimales',
  en: '{{title}}: I read the sign between the digits as one between thousands; it could also stand before decimals',
  de: '{{title}}: Das Zeichen zwischen den Ziffern lese ich als Tausendertrennzeichen; es könnte auch vor Dezimalstellen stehen',
  it: '{{title}}: leggo il segno tra le cifre come separatore delle migliaia; potrebbe anche precedere dei decimali',
  es: '{{title}}: leo el signo entre las cifras como separador de miles; también podría preceder a decimales',
  pt: '{{title}}: leio o sinal entre os algarismos como separador de milhares; também pode estar antes de casas decimais',
};

const UNSURE_DATES: Words = {
  fr: '{{title}} : j’y lis le jour avant le mois ; l’inverse serait possible',
  en: '{{title}}: I read the day before the month; it could be the other way round',
  de: '{{title}}: Ich lese den Tag vor dem Monat; es könnte auch umgekehrt sein',
  it: '{{title}}: leggo il giorno prima del mese; potrebbe essere il contrario',
  es: '{{title}}: leo el día antes del mes; podría ser al revés',
  pt: '{{title}}: leio o dia antes do mês; pode ser ao contrário',
};

const GAPS: Words = {
  fr: 'Cellules vides : {{places}}',
  en: 'Gaps: {{places}}',
  de: 'Lücken: {{places}}',
  it: 'Celle vuote: {{places}}',
  es: 'Celdas vacías: {{places}}',
  pt: 'Células vazias: {{places}}',
};

const GAPS_IN: Words = {
  fr: '{{n}} dans {{title}}',
  en: '{{n}} in {{title}}',
  de: '{{n}} in {{title}}',
  it: '{{n}} in {{title}}',
  es: '{{n}} en {{title}}',
  pt: '{{n}} em {{title}}',
};

const NO_GAPS: Words = {
  fr: 'Aucune cellule vide',
  en: 'No gaps',
  de: 'Keine Lücken',
  it: 'Nessuna cella vuota',
  es: 'Ninguna celda vacía',
  pt: 'Nenhuma célula vazia',
};

const DOUBLES: Words = {
  fr: '{{rows}} {{n:ligne en double|lignes en double}} : {{lines}}',
  en: '{{rows}} {{n:double row|double rows}}: {{n:line|lines}} {{lines}}',
  de: '{{rows}} {{n:doppelte Zeile|doppelte Zeilen}}: Nummer {{lines}}',
  it: '{{rows}} {{n:riga doppia|righe doppie}}: {{n:numero|numeri}} {{lines}}',
  es: '{{rows}} {{n:fila repetida|filas repetidas}}: {{n:número|números}} {{lines}}',
  pt: '{{rows}} {{n:linha repetida|linhas repetidas}}: {{n:número|números}} {{lines}}',
};

const NO_DOUBLES: Words = {
  fr: 'Aucune ligne en double',
  en: 'No double rows',
  de: 'Keine doppelten Zeilen',
  it: 'Nessuna riga doppia',
  es: 'Ninguna fila repetida',
  pt: 'Nenhuma linha repetida',
};

const TOTALS: Words = {
  fr: 'Les lignes de total ne sont pas comptées',
  en: 'Rows with totals are not counted',
  de: 'Zeilen mit einem Total zählen nicht mit',
  it: 'Le righe dei totali non sono contate',
  es: 'Las filas de totales no se cuentan',
  pt: 'As linhas de totais não são contadas',
};

const MORE: Words = {
  fr: '{{n}} {{n:autre colonne|autres colonnes}}',
  en: '{{n}} more {{n:column|columns}}',
  de: '{{n}} weitere {{n:Spalte|Spalten}}',
  it: '{{n}} {{n:altra colonna|altre colonne}}',
  es: '{{n}} {{n:columna|columnas}} más',
  pt: 'mais {{n}} {{n:coluna|colunas}}',
};

/** So many columns are described, and so many doubles named. */
const MOST_COLUMNS = 12;
const MOST_LINES = 8;

/** What there is to say about a table, as Markdown: sums, gaps, doubles. */
export function describeTable(table: Table, name: string, locale: Locale): string {
  const { columns, rows, totals, doubles } = table;
  const say = phrasesIn(locale);
  const head = say(HEAD, {
    name: plainWords(name),
    n: rows,
    rows: formatNumber(rows, locale),
    columns: columns.length,
  });
  const described = columns.flatMap((column) => {
    const lines = describeColumn(column, locale, say);
    return lines.length > 0 ? [lines] : [];
  });
  const left = described.length - MOST_COLUMNS;
  const points = [
    ...described.slice(0, MOST_COLUMNS).flat(),
    ...(left > 0 ? [say(MORE, { n: left })] : []),
    gapsIn(columns, locale, say),
    doublesIn(doubles, locale, say),
    ...(totals > 0 ? [say(TOTALS)] : []),
  ];
  return `${head}\n\n${points.map((point) => `- ${point}`).join('\n')}`;
}

function describeColumn(column: Column, locale: Locale, say: Phrase): string[] {
  const { holds, filled } = column;
  const title = plainWords(titleOf(column, say));
  if (holds.kind === 'dates') {
    const span = { title, first: day(holds.first, locale), last: day(holds.last, locale) };
    return [say(DATES, span), ...(holds.unsure ? [say(UNSURE_DATES, { title })] : [])];
  }
  // A name for something has no highest value.
  if (holds.kind !== 'numbers' || !(holds.adds || holds.tally.decimals > 0)) return [];
  const { tally, unit, adds, unsure } = holds;
  const write = (value: number) => amount(value, locale, tally.decimals, plainWords(unit));
  const values = { title, least: write(tally.least), most: write(tally.most) };
  const strange = filled - tally.count;
  return [
    adds ? say(SUM, { ...values, sum: write(sumOf(tally)) }) : say(RANGE, values),
    ...(strange > 0 ? [say(STRANGE, { title, n: strange })] : []),
    ...(unsure ? [say(UNSURE_NUMBERS, { title })] : []),
  ];
}

function gapsIn(columns: readonly Column[], locale: Locale, say: Phrase): string {
  const places = columns
    .filter(({ gaps, title, holds }) => gaps > 0 && (title !== '' || holds.kind !== 'nothing'))
    .toSorted((one, other) => other.gaps - one.gaps)
    .map((column) => {
      const title = plainWords(titleOf(column, say));
      return say(GAPS_IN, { n: formatNumber(column.gaps, locale), title });
    });
  if (places.length === 0) return say(NO_GAPS);
  return say(GAPS, { places: listed(places, MOST_COLUMNS) });
}

function doublesIn(doubles: readonly number[], locale: Locale, say: Phrase): string {
  if (doubles.length === 0) return say(NO_DOUBLES);
  const lines = listed(doubles.map(String), MOST_LINES);
  return say(DOUBLES, { n: doubles.length, rows: formatNumber(doubles.length, locale), lines });
}

function listed(all: readonly string[], most: number): string {
  return all.slice(0, most).join(', ') + (all.length > most ? ' …' : '');
}
