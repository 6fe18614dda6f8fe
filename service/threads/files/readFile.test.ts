import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import type { ToolResult } from '../../area/tool.ts';
import { wordFile } from '../../documents/wordFile.ts';
import { testPdf } from '../../knowledge/testFiles.ts';
import { withBrought } from '../../runs/thinking/material.ts';
import { signIn, startTestService } from '../../testService.ts';
import { writeFile } from '../threadFiles.ts';
import { fileTools } from './fileTools.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let place: { accountId: string; threadId: string };
beforeAll(async () => {
  service = await startTestService();
  const { accountId } = await signIn(service);
  place = { accountId, threadId: randomUUID() };
  for (const [path, content] of Object.entries(FILES)) {
    writeFile(service.service, place, path, content);
  }
});
afterAll(() => service.stop());

async function use(name: 'read' | 'Grep', args: object): Promise<ToolResult> {
  const run = { ...place, id: randomUUID(), locale: 'en', untrusted: false } as const;
  const stopped = new AbortController().signal;
  const call = { service: service.service, run, stepId: name, stopped, keep: () => false };
  const tool = fileTools[name];
  const read = tool.read(args);
  return await tool.act(call, read.ok ? read.args : {});
}

const openDocument = (kind: string, content: string) =>
  writeZip([
    { name: 'mimetype', content: { bytes: Buffer.from(kind) } },
    {
      name: 'content.xml',
      content: { bytes: Buffer.from(`<office:body>${content}</office:body>`) },
    },
  ]);

const row = (...cells: string[]) =>
  `<table:table-row>${cells
    .map((text) => `<table:table-cell><text:p>${text}</text:p></table:table-cell>`)
    .join('')}</table:table-row>`;

/** Some 7 MB, with an old accent far behind the beginning. */
const LOG = Buffer.concat([
  Buffer.from(Array.from({ length: 200_000 }, (_, at) => `${at + 1} all is well, ok\r\n`).join('')),
  Buffer.from('200001 The caf\xe9 is on fire\n', 'latin1'),
  Buffer.alloc(1_500_000, '200002 all is well again, and will be\n'),
]);

const pages = Array.from({ length: 60 }, (_, at) => {
  const lines = Array.from(
    { length: 12 },
    (_, line) => `Page ${at + 1} line ${line} ${'ebb '.repeat(20)}.`,
  );
  return [`Chapter ${at + 1}`, ...lines] as const;
});

const FILES = {
  'book.pdf': testPdf(pages),
  'letter.docx': wordFile({
    title: 'Letter',
    locale: 'en',
    text: '## Costs\n\n| What | Price |\n|---|---|\n| Bus | 90 |\n\nPay soon.',
  }),
  'trip.xlsx': newWorkbook([
    {
      name: 'Costs',
      rows: [
        [
          { value: 'Bus', look: 'plain' },
          { value: 46_145, look: 'date' },
        ],
      ],
    },
    { name: 'People', rows: [[{ value: 'Ada', look: 'plain' }]] },
  ]),
  'notes.odt': openDocument(
    'application/vnd.oasis.opendocument.text',
    `<office:text><text:tracked-changes><text:p>Gone</text:p></text:tracked-changes>
      <text:h text:outline-level="2">Tides</text:h><text:p>Two <text:span>a</text:span><text:s/>day</text:p>
      <table:table>${row('High', 'noon')}</table:table></office:text>`,
  ),
  'list.ods': openDocument(
    'application/vnd.oasis.opendocument.spreadsheet',
    `<office:spreadsheet><table:table table:name="Boats">${row('Anna', '', '3')}</table:table></office:spreadsheet>`,
  ),
  'service.log': LOG,
  'torn.pdf': testPdf(pages).subarray(0, 300),
  'sea.jpg': Buffer.from([0xff, 0xd8, 0, 0]),
};

it.each([
  [
    'letter.docx',
    {},
    '# Letter\n# Costs\nWhat | Price\nBus | 90\nPay soon.\n\nHeaders, footers and comments:\nLetter\t1 / 1\n1 / 1',
  ],
  ['trip.xlsx', {}, 'Sheet Costs\nBus | 2026-05-03\n\nSheet People\nAda'],
  ['trip.xlsx', { part: 'people' }, 'Sheet People\nAda'],
  ['notes.odt', {}, '## Tides\nTwo a day\nHigh | noon'],
  ['list.ods', {}, 'Sheet Boats\nAnna |  | 3'],
  [
    'service.log',
    { range: [199_999, 200_001] },
    '199999 all is well, ok\n200000 all is well, ok\n200001 The café is on fire',
  ],
])('reads %s %j', async (path, wanted, output) => {
  expect(await use('read', { path, ...wanted })).toMatchObject({ ok: true, output });
});

it('gives a long book in parts, and one page of it by its number', async () => {
  const { output } = await use('read', { path: 'book.pdf' });
  const [, lines, page, next] =
    /^\(Lines 1 to (\d+) of \d+, up to page (\d+) of 60\. Read on from line (\d+)\.\)\nPage 1\n/.exec(
      output,
    ) ?? [];
  expect(Number(next)).toBe(Number(lines) + 1);
  expect(output).toContain(`\nPage ${page}\n`);
  const since = performance.now();
  const one = await use('read', { path: 'book.pdf', part: 'Page 42' });
  expect(performance.now() - since).toBeLessThan(300);
  expect(one.output).toMatch(/^Page 42\n# Chapter 42\nPage 42 line 0 [^]*Page 42 line 11 [^\n]*$/);
  expect((await use('read', { path: 'book.pdf', part: '61' })).output).toContain('pages 1 to 60');
});

it('leaves it to the agent to open a document that comes with a message, however short', () => {
  const attachments = [{ name: 'torn.pdf', mimeType: 'application/pdf', size: 300 }];
  const words = withBrought(service.service, place, 'What is it?', { attachments });
  expect(words).toContain('It is the file torn.pdf.');
});

it('searches documents and long texts, and names what it left out', async () => {
  const found = await use('Grep', { keywords: 'CAFÉ' });
  expect(found.output).toMatch(/^Found 1 matches in 1 files\.\n── service\.log \(line ~200001\)/);
  expect(found.output).toMatch(/- sea\.jpg is a picture\.\n- torn\.pdf cannot be read/);
  const paged = await use('Grep', { keywords: 'Page 7 line 3', scope: 'book.pdf' });
  expect(paged.output).toMatch(/── book\.pdf \(line ~\d+, page 7\) ──/);
});
