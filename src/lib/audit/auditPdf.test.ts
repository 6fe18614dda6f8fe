import { createHash, generateKeyPairSync, sign, verify } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { PDFDocument } from '@cantoo/pdf-lib';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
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

async function wordsIn(bytes: Uint8Array): Promise<string> {
  const loading = getDocument({ data: bytes.slice(), disableFontFace: true, verbosity: 0 });
  const pdf = await loading.promise;
  const page = await pdf.getPage(pdf.numPages);
  const { items } = await page.getTextContent();
  await loading.destroy();
  return items.map((item) => ('str' in item ? item.str : '')).join('');
}

test('a sheet is a file for archives with its evidence in it', async () => {
  const bytes = await auditPdf(input);
  const pdf = await PDFDocument.load(bytes, { updateMetadata: false });
  expect(pdf.getPageCount()).toBe(2);
  expect(pdf.getTitle()).toBe('Bees & <wasps> ?');
  const names = pdf.getAttachments().map(({ name }) => name);
  expect(names.toSorted()).toEqual(['bees.evidence.json', 'bees.json']);
  expect(await wordsIn(bytes)).toContain('79 Пчела');
  const text = Buffer.from(bytes).toString('latin1');
  expect(text).toContain(`<ABCD${'0'.repeat(28)}>`);
  expect(text).toContain('<pdfaid:part>3</pdfaid:part>');
  expect(xmpOf({ title: 'a & b', lang: 'en', at: input.generatedAt })).toContain('a &amp; b');
});

test('a signed sheet brings along all that it takes to check it', async () => {
  const { privateKey, publicKey } = generateKeyPairSync('ed25519');
  const digest = createHash('sha256').update(evidenceOf(record)).digest('hex');
  const value = sign(null, Buffer.from(digest), privateKey).toString('base64');
  const signature = { alg: 'Ed25519', keyId: 'k', value, digest, publicKeyUrl: 'https://x/key' };
  const bytes = await auditPdf({ ...input, blocks: [], digest, signature });
  const pdf = await PDFDocument.load(bytes, { updateMetadata: false });
  const files = new Map(
    pdf
      .getAttachments()
      .map(({ name, data, afRelationship }) => [
        name,
        { text: Buffer.from(data).toString(), as: String(afRelationship) },
      ]),
  );
  expect([...files].map(([name, { as }]) => `${name} ${as}`).toSorted()).toEqual([
    'bees.evidence.json Data',
    'bees.json Data',
    'bees.signature.json Supplement',
  ]);
  const evidence = files.get('bees.evidence.json')?.text ?? '';
  const signed = JSON.parse(files.get('bees.signature.json')?.text ?? '');
  expect(createHash('sha256').update(evidence).digest('hex')).toBe(signed.digest);
  const letters = Buffer.from(signed.signature, 'base64');
  expect(verify(null, Buffer.from(signed.digest), publicKey, letters)).toBe(true);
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
