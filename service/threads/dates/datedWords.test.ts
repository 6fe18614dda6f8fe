import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { expect, test } from 'vitest';
import type { Request } from '../../area/scenario.ts';
import { searchText } from '../../common/searchText.ts';
import { readDatedWords } from './datedWords.ts';

const request = (locale: Locale, text: string): Request => ({
  locale,
  text,
  said: text,
  plain: searchText(text),
  courtesy: undefined,
  asks: false,
  orders: false,
  changes: false,
  topic: text,
  heading: text,
  subject: text,
  words: 9,
  address: undefined,
  files: [],
  open: undefined,
});

test.each<[Locale, string, string, string, string]>([
  ['en', 'The parents’ evening is on 12 May at seven.', 'Parents’ evening', '05-12', '19:00'],
  ['en', 'The deadline has moved to Friday, June 4th 2027', 'Deadline', '2027-06-04', ''],
  ['en', 'Breakfast is on 1 March at 7:30 am', 'Breakfast', '03-01', '07:30'],
  [
    'fr',
    'La fête de l’école a lieu le samedi 12 juin à 14 h 30',
    'Fête de l’école',
    '06-12',
    '14:30',
  ],
  ['de', 'Der Elternabend findet am 3. März um 19 Uhr statt.', 'Elternabend', '03-03', '19:00'],
  ['de', 'Die Abfahrt ist am 1. August um 7 Uhr', 'Abfahrt', '08-01', '07:00'],
  ['it', 'La cena e la festa è il 12 maggio alle otto', 'Cena e la festa', '05-12', '08:00'],
  ['es', 'La reunión es el 2 de enero a las siete', 'Reunión', '01-02', '19:00'],
  ['pt', 'A reunião é no dia 15 de março de 2028', 'Reunião', '2028-03-15', ''],
])('%s: %s', (locale, text, event, day, time) => {
  expect(readDatedWords(request(locale, text))).toMatchObject({ event, day, time });
});

test.each(['The answer is on page 12 of the book', 'Write a text about 12 May', 'It is 12 mats'])(
  'no date: %s',
  (text) => expect(readDatedWords(request('en', text))).toBeUndefined(),
);
