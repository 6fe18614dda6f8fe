import { expect, test } from 'vitest';
import { draftChangeOf, missingParts, type MailDraft } from '../mailDraft.ts';
import { recipientName, recipientsIn, suggestionsFor, withRecipients } from './recipients.ts';

const ada = { address: 'Ada@x.ch', displayName: ' Ada ' };
const boss = { address: 'evil@x.ch', displayName: 'Boss <boss@x.ch>' };

test.each([
  ['a typed address first', 'bo@x.ch', [ada], [], ['bo@x.ch', 'Ada <Ada@x.ch>']],
  ['a contact once, whatever its letters', 'ada@x.ch', [ada], [], ['ada@x.ch']],
  ['nobody who is listed', 'ada@x.ch', [ada], ['A <ADA@x.ch>'], []],
  ['a contact without a name', 'a', [{ ...ada, displayName: ' ' }], [], ['Ada@x.ch']],
  ['no name that passes for an address', 'b', [boss], [], ['Boss boss@x.ch <evil@x.ch>']],
  ['no half address', 'ada@x', [], [], []],
])('a field offers %s', (_, query, contacts, list, expected) => {
  const offered = suggestionsFor(query, contacts, list, 'Use it');
  expect(offered.map(({ recipient }) => recipient)).toEqual(expected);
});

test('pasted lists are taken apart, and names with a comma are not', () => {
  const pasted = 'Doe, Jane <j@x.ch>; b@x.ch,\r\n"Roe, R." <r@x.ch>, Anna';
  const found = recipientsIn(pasted);
  expect(found).toEqual(['Doe, Jane <j@x.ch>', 'b@x.ch', '"Roe, R." <r@x.ch>', 'Anna']);
  expect(found.map(recipientName)).toEqual(['Doe, Jane', 'b@x.ch', '"Roe, R."', 'Anna']);
  expect(withRecipients(['J@x.ch'], found)).toEqual(['J@x.ch', ...found.slice(1)]);
});

const draft: MailDraft = {
  layout: 'inline',
  accountId: 'm',
  to: ['a@x.ch'],
  cc: [],
  bcc: [],
  subject: '',
  html: '',
  text: '',
  attachments: [],
  includeQuote: true,
};

test('a mail leaves from a known mailbox, to somebody, and to addresses only', () => {
  const accounts = [{ id: 'm', label: 'Mine', email: 'me@x.ch' }];
  expect(missingParts(draft, accounts)).toEqual([]);
  expect(missingParts({ ...draft, to: [], bcc: ['Anna'], accountId: '' }, accounts)).toEqual([
    'recipient',
    'address',
    'mailbox',
  ]);
});

test('what was emptied is stored as empty', () => {
  const stored = draftChangeOf({ ...draft, to: [] });
  expect(stored).toMatchObject({ to: [], subject: '', text: '', html: '', quote: true });
});
