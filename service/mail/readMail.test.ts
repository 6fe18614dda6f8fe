import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { readContent } from '../common/contents.ts';
import { readMail } from './readMail.ts';

const folder = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
afterAll(() => rmSync(folder, { recursive: true }));

const read = (...lines: string[]) =>
  readMail({ folder }, Buffer.from(lines.join('\r\n'), 'latin1'));

it('reads people, ids and letters as mail programs of all times write them', async () => {
  const mail = await read(
    'From: =?iso-8859-1?Q?Ren=E9?= <rene@example.org>',
    'To: Choir: ada@example.org, "Bo, the cellist" <bo@example.org>;, Undisclosed:;',
    'Date: Mon, 4 Jan 2027 08:00 +0100 (CET)',
    'Message-Id: <b@example.org> (the second)',
    'References: <first@example.org>',
    ' <a@example.org>',
    'In-Reply-To: <a@example.org>',
    'Content-Type: text/plain; charset=iso-8859-1',
    '',
    'Ça ira.',
  );
  expect(mail).toEqual({
    messageId: '<b@example.org>',
    references: ['<first@example.org>', '<a@example.org>'],
    from: { name: 'René', address: 'rene@example.org' },
    to: ['ada@example.org', '"Bo, the cellist" <bo@example.org>'],
    cc: [],
    date: 'Mon, 4 Jan 2027 08:00 +0100 (CET)',
    subject: '',
    text: expect.stringMatching(/^Ça ira\.\s*$/),
    html: null,
    attachments: [],
  });
});

it('writes pictures into the text that names them, and keeps the other files', async () => {
  const part = (type: string, ...more: string[]) => ['--b', `Content-Type: ${type}`, ...more];
  const mail = await read(
    'Content-Type: multipart/related; boundary=b',
    '',
    ...part(
      'text/html',
      '',
      '<img src="cid:sun%40a"> <img src="cid:nobody"> <a href="cid:page@a">',
    ),
    ...part('image/png', 'Content-ID: <sun@a>', '', 'sun'),
    ...part('text/html', 'Content-ID: <page@a>', 'Content-Disposition: attachment', '', '<script>'),
    ...part('application/pdf', 'Content-Disposition: attachment', '', 'pdf'),
    '--b--',
  );
  const sun = `data:image/png;base64,${Buffer.from('sun').toString('base64')}`;
  expect(mail.html).toContain(`<img src="${sun}"> <img src="cid:nobody"> <a href="cid:page@a">`);
  expect(mail.attachments).toMatchObject([
    { name: 'attachment.html', size: 8 },
    { name: 'attachment.pdf', mimeType: 'application/pdf', size: 3 },
  ]);
  expect(readContent({ folder }, mail.attachments[1]?.sha256 ?? '')?.toString()).toBe('pdf');
});

it('reads what is no mail at all', async () => {
  expect(await read('')).toMatchObject({ messageId: null, from: { address: '' }, text: '' });
  expect((await read('\0\x01', '--')).attachments).toEqual([]);
  expect(await read('Message-ID: bare@a', '', '')).toMatchObject({ messageId: 'bare@a' });
});
