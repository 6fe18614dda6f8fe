import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { PDFDocument } from '@cantoo/pdf-lib';
import { expect, test } from 'vitest';
import { evidenceOf } from '#lib/core/evidence.ts';
import { auditPdf, wrap, xmpOf, type AuditPdfInput } from './auditPdf.ts';

const { resolve } = createRequire(import.meta.url);
const font = (name: string) => readFileSync(resolve(`@expo-google-fonts/${name}.ttf`));
const fonts = {
  regular: font('work-sans/400Regular/WorkSans_400Regular'),
  bold: font('work-sans/700Bold/WorkSans_700Bold'),
  others: {
    regular: font('arimo/400Regular/Arimo_400Regular'),
    bold: font('arimo/700Bold/Arimo_700Bold'),
  },
};
const record = {
  digest: 'AB:CD',
  people: [{ b: 1, signature: 'x', a: null }],
  signature: {},
  B: 2,
};
const input: AuditPdfInput = {
  title: 'Bees & <wasps> 🐝',
  lang: 'en',
  blocks: [
    { kind: 'title', text: 'Bees' },
    ...Array.from({ length: 80 }, (_, at) => ({ kind: 'item' as const, text: `${at} Пчела` })),
  ],
  record,
  fileName: 'bees',
  digest: record.digest,
  digestLabel: 'Digest',
  digestNote: 'signed',
  recordLabel: 'Record',
  evidenceLabel: 'Evidence',
  signature: null,
  generatedAt: new Date('2027-01-03T10:00:00.123Z'),
  fonts,
};

test('a sheet is a file for archives with its evidence in it', async () => {
  const bytes = await auditPdf(input);
  const pdf = await PDFDocument.load(bytes, { updateMetadata: false });
  expect(pdf.getPageCount()).toBe(2);
  expect(pdf.getTitle()).toBe('Bees & <wasps> ?');
  const names = pdf.getAttachments().map(({ name }) => name);
  expect(names.toSorted()).toEqual(['bees.evidence.json', 'bees.json']);
  const text = Buffer.from(bytes).toString('latin1');
  expect(text).toContain(`<ABCD${'0'.repeat(28)}>`);
  expect(text).toContain('<pdfaid:part>3</pdfaid:part>');
  expect(xmpOf({ title: 'a & b', lang: 'en', at: input.generatedAt })).toContain('a &amp; b');
});

test('evidence leaves out what changes by itself, at the top alone', () => {
  expect(evidenceOf(record)).toBe('{"B":2,"people":[{"a":null,"b":1,"signature":"x"}]}');
});

test('lines hold words, and words that are too wide are cut', () => {
  const measure = (text: string) => text.length;
  expect(wrap('a bc  def ghijklmnop q', 5, measure)).toEqual([
    'a bc',
    'def',
    'ghijk',
    'lmnop',
    'q',
  ]);
  expect(wrap('abc', 0, measure)).toEqual(['a', 'b', 'c']);
});
