/*
 * Sends whole files through readFile and compares the passages, or the code that says why there
 * are none. The files are made in memory as text, archives or PDFs, and read() writes each to the
 * same place in a temporary folder. Each reading therefore has to end before the next one begins.
 * The folder goes when all tests are done.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { testPdf } from '../../knowledge/testFiles.ts';
import { readFile } from './readFile.ts';

const folder = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
afterAll(() => rmSync(folder, { recursive: true }));

async function read(content: string | Uint8Array, most = 10_000) {
  const place = join(folder, 'file');
  writeFileSync(place, content);
  return readFile({ place, most, cut: true }, () => {});
}

/**
 * The text goes into the XML as it is, so it must hold no signs of markup.
 */
const paragraph = (text: string, style = '') =>
  `<w:p><w:pPr><w:pStyle w:val="${style}"/></w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`;

/** Styles have their ids in the language of the program. */
const word = writeZip(
  Object.entries({
    'word/styles.xml': `<w:styles><w:style w:styleId="berschrift1"><w:name w:val="heading 1"/></w:style>
      <w:style w:styleId="Verzeichnis1"><w:name w:val="toc 1"/></w:style></w:styles>`,
    'word/document.xml': `<w:document>${[
      paragraph('Illness 2', 'Verzeichnis1'),
      paragraph('The trip', 'berschrift1'),
      paragraph('We meet at seven.'),
      '<w:p><w:r><w:lastRenderedPageBreak/></w:r></w:p>',
      paragraph('Illness', 'berschrift1'),
      paragraph('Parents pay.'),
    ].join('')}</w:document>`,
    'word/header1.xml': `<w:hdr>${paragraph('Who pays for an illness on the trip?')}</w:hdr>`,
  }).map(([name, xml]) => ({ name, content: { bytes: Buffer.from(xml) } })),
);

/**
 * One list for each page, one string for each line. The lines with dots are dropped as contents,
 * "take the next train." moves back to page 2 where its sentence began, and "fam-" and "ily"
 * become "family".
 */
const pdf = testPdf([
  ['Contents', 'Illness ........ 4', 'The trip ....... 2'],
  ['The trip', 'We meet at seven.', 'Whoever comes late has to'],
  // A sentence is cited where it begins.
  ['', 'take the next train. It leaves at eight.'],
  ['Illness', 'Parents pay, and we call the fam-', 'ily at once.'],
]);

// Each row has a name, the file, and the heading, page and text of every passage expected.
// "Illness" stands under "The trip" where its level is deeper, as in Markdown, and replaces it
// where both have the same, as in the Word file. Links to places within the page, the menu and the
// Word header must yield no passage.
it.each([
  [
    'Markdown',
    '- [Illness](#illness)\n\n# The trip\n\nWe meet at **seven**.\n\n## Illness\n\nParents pay.',
    [
      ['The trip', null, 'We meet at seven.'],
      ['The trip › Illness', null, 'Parents pay.'],
    ],
  ],
  [
    'a saved web page',
    `<!-- saved from url=(0014)about:internet --><html><nav>Illness</nav><ul><li><a href="#i">Illness</a></ul>
      <h1>The trip</h1><p>We meet at <b>sev</b>en.<h2 id="i">Illness</h2><div>Parents pay.</div></html>`,
    [
      ['The trip', null, 'We meet at seven.'],
      ['The trip › Illness', null, 'Parents pay.'],
    ],
  ],
  [
    'a Word file',
    word,
    [
      ['The trip', 1, 'We meet at seven.'],
      ['Illness', 2, 'Parents pay.'],
    ],
  ],
  [
    'a PDF',
    pdf,
    [
      ['', 1, 'Contents'],
      ['The trip', 2, 'We meet at seven. Whoever comes late has to take the next train.'],
      ['The trip', 3, 'It leaves at eight.'],
      ['Illness', 4, 'Parents pay, and we call the family at once.'],
    ],
  ],
])(
  'knows heading and page of what it reads in %s, and cites no contents',
  async (_, file, found) => {
    const reading = await read(file);
    // A failed reading counts as no passages, so the comparison below fails.
    const passages = reading.ok ? reading.passages : [];
    expect(passages.map(({ heading, page, text }) => [heading, page, text])).toEqual(found);
  },
);

it('cuts a long text at the ends of sentences, and loses nothing of it', async () => {
  // The sentences make 8589 letters and the row of x brings them to 10590, more than read() takes
  // by default, hence the 100,000. Without a space to cut at, the 2000 x fall into 800, 800 and
  // 400.
  const text = Array.from({ length: 300 }, (_, at) => `This is sentence number ${at}.`).join(' ');
  const reading = await read(`${text} ${'x'.repeat(2000)}`, 100_000);
  const texts = reading.ok ? reading.passages.map((passage) => passage.text) : [];
  // A cut between two words drops the space there, so white space is left out on both sides.
  expect(texts.join('').replace(/\s/g, '')).toBe(`${text}${'x'.repeat(2000)}`.replace(/\s/g, ''));
  expect(Math.max(...texts.map(({ length }) => length))).toBeLessThanOrEqual(800);
  expect(texts[1]).toMatch(/^This is sentence number \d+\./);
  // 2000 letters are fewer than the sentences have, so only a beginning can be read.
  expect(await read(text, 2000)).toMatchObject({ ok: true, isBeginning: true });
});

/**
 * The entries for owner and user are mere filler, so the PDF cannot be opened without a password.
 * Latin1 makes one letter of each byte and back, which leaves the rest of the file as it was.
 */
const locked = Buffer.from(
  Buffer.from(testPdf([['Secret', 'Words']]))
    .toString('latin1')
    .replace(
      '/Root 1 0 R',
      `/Root 1 0 R /ID [<00> <00>] /Encrypt <</Filter /Standard /V 1 /R 2 /P -4 /O <${'11'.repeat(32)}> /U <${'22'.repeat(32)}>>>`,
    ),
  'latin1',
);
/**
 * The entry holds over 500 bytes and will claim 10. The 63 below is a directory entry of 46 bytes
 * and the 17 letters of its name, so another name needs another number.
 */
const lying = writeZip([
  { name: 'word/document.xml', content: { bytes: Buffer.from(paragraph('Long '.repeat(100))) } },
]);
// The directory stands at the end, and says how much an entry holds.
new DataView(lying.buffer).setUint32(lying.length - 22 - 63 + 24, 10, true);

// The archive with only a.txt has no folder of Word, slides or sheets, so it is tried as an open
// document and fails for want of content.xml.
it.each([
  ['protected', locked],
  [
    'protected',
    Buffer.from('\xd0\xcf\x11\xe0 E\0n\0c\0r\0y\0p\0t\0e\0d\0P\0a\0c\0k\0a\0g\0e\0', 'latin1'),
  ],
  ['unreadable', lying],
  ['unreadable', pdf.subarray(0, 200)],
  ['unsupported', Buffer.from([0x89, 0x50, 0x4e, 0x47, 0, 0])],
  ['unsupported', writeZip([{ name: 'a.txt', content: { bytes: Buffer.from('Hello') } }])],
  ['no_text', ' \n'],
  ['no_text', testPdf([['']])],
])('says why it reads nothing: %s', async (code, file) => {
  expect(await read(file)).toMatchObject({ ok: false, code });
});
