import { expect, test } from 'vitest';
import { pastedFiles } from './pastedFiles.ts';

const AT = new Date('2027-01-31T23:05:09Z');
const picture = new File(['…'], 'image.png', { type: 'image/png' });
const report = new File(['…'], 'report.pdf', { type: 'application/pdf' });

test.each<[string, string[], File[], string[]]>([
  ['a picture, named by day and time', ['Files'], [picture], ['2027-02-01 00.05.09.png']],
  ['a picture of a web page', ['text/html', 'Files'], [picture], ['2027-02-01 00.05.09.png']],
  ['cells, which bring their picture', ['text/plain', 'text/html', 'Files'], [picture], []],
  ['formatted words', ['text/plain', 'text/rtf', 'Files'], [picture], []],
  ['copied files, which bring their names', ['text/plain', 'Files'], [report], ['report.pdf']],
  ['words', ['text/plain'], [], []],
])('%s', (_, types, files, names) => {
  const clipboard = Object.assign(Object.create(null), { types, files });
  expect(pastedFiles(clipboard, AT, 'Europe/Zurich').map(({ name }) => name)).toEqual(names);
});
