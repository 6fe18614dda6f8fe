import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import type { FormFieldRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, run, writeIn, xmlIn } from '../samples/writeIn.ts';

beforeAll(startTogether);

const GREY = '<w:rStyle w:val="Grey"/>';
const control = (id: number, content: string, more = '') =>
  `<w:sdt><w:sdtPr><w:id w:val="${id}"/>${more}<w:showingPlcHdr/><w:text/></w:sdtPr><w:sdtContent>${content}</w:sdtContent></w:sdt>`;
const sign = (type: string, form = '') =>
  `<w:r><w:fldChar w:fldCharType="${type}">${form}</w:fldChar></w:r>`;
const older = [
  sign('begin', '<w:ffData><w:name w:val="7"/><w:textInput/></w:ffData>'),
  '<w:r><w:instrText>FORMTEXT</w:instrText></w:r>',
  sign('separate'),
  run('\u2002\u2002\u2002'),
  sign('end'),
];
const locked = control(8, run('no'), '<w:lock w:val="contentLocked"/>');

it.each([
  [
    'in a line',
    paragraph(run('Name: '), control(7, run('Your name', GREY)), run('.')),
    'Name: ',
    '.',
  ],
  ['around a paragraph', control(7, paragraph(run('Your name', GREY))), '', ''],
  ['of the older kind', paragraph(run('Name: '), ...older), 'Name: ', ''],
])('fills in a field %s, and keeps what is written in it', (_, body, before, after) => {
  const bytes = documentOf(body + paragraph(locked));
  const { document, history } = writeIn(bytes);
  document.setDefaultPlaceholder('here');
  const field = (): FormFieldRecord => JSON.parse(document.formFieldsJson(0))[0];
  expect(field()).toMatchObject({ key: '7', placeholder: true });
  expect(document.insertInField(0, '7', 0, 'Ad')).toBe(true);
  document.insertInField(0, '7', 2, 'a');
  document.insertInField(0, '7', 0, '😀');
  document.trackInsertInField(0, '7', 1, 'é', '2027-01-01T10:00:00Z');
  expect(document.paragraphText(0)).toBe(`${before}😀éAda${after}`);
  const from = before.length;
  expect(field()).toMatchObject({ placeholder: false, from, to: from + 5 });
  const [, first = ''] = /^(.*?)contentLocked/.exec(xmlIn(document.toDocx(''))) ?? [];
  expect(first).not.toMatch(/showingPlcHdr.*Ada|Grey/);
  expect(first).toContain('<w:ins ');
  expect(document.insertInField(1, '8', 0, 'x'), 'locked').toBe(false);
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);
});
