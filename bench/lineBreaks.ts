import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { OfficePackage } from '../engines/office/officePackage.ts';
import { writeZip } from '../engines/office/zip.ts';
import { engineWith } from '../engines/text/samples/enginesInTests.ts';
import { setRuns } from '../engines/text/samples/mixedText.ts';
import type { Topic } from './figures.ts';
import { publicFiles } from './office/publicFiles.ts';

const WORDS = 'http://schemas.openxmlformats.org/wordprocessingml/2006/main';
const LOOKS = [
  { font: 'Arial', points: 11 },
  { font: 'Times New Roman', points: 12 },
  { font: 'Calibri', points: 11 },
] as const;
/** What an A4 page has between margins of an inch, in twentieths of a point. */
const WIDTH = 11_906 - 2 * 1_440;

/** Whether lines end where LibreOffice ends them. It has to be there, with the fonts Liberation and Carlito. */
const lineBreaks: Topic = async () => {
  const paragraphs = longParagraphs();
  const theirs = linesByLibreOffice(paragraphs);
  const engine = engineWith(...LOOKS.map(({ font }) => font));
  let same = 0;
  let next = 0;
  for (const [order, text] of paragraphs.entries()) {
    const lines: string[] = [];
    for (let left = bare(text); left !== ''; left = left.slice(lines.at(-1)?.length)) {
      lines.push(theirs[next] ?? left);
      next += 1;
    }
    const { font, points } = LOOKS[order % 3] ?? LOOKS[0];
    setRuns(engine, [{ text, family: font }], { size: (points * 96) / 72, width: WIDTH / 15 });
    if (engine.lineTexts().map(bare).join('\n') === lines.join('\n')) same += 1;
  }
  const missed = 100 - (100 * same) / paragraphs.length;
  return [
    {
      name: `of ${paragraphs.length} paragraphs, break elsewhere`,
      value: missed,
      unit: '%',
      goal: 2,
    },
  ];
};
export default lineBreaks;

/** Without blanks and joined letters, which come out of a PDF in many ways. */
const bare = (text: string) => text.normalize('NFKC').replace(/\s+/g, '');

function longParagraphs(): string[] {
  const texts = new Set<string>();
  for (const { name, bytes } of publicFiles()) {
    if (!name.endsWith('.docx')) continue;
    try {
      const file = new OfficePackage(bytes);
      const root = file.xml(file.related('officeDocument') ?? '');
      for (const element of root?.all() ?? []) {
        if (!element.is(WORDS, 'p')) continue;
        const runs = [...element.all()].filter((one) => one.is(WORDS, 't'));
        const text = runs.map((run) => run.text).join('');
        const clean = text.replace(/[\s\u00ad]+/g, ' ').trim();
        if (clean.length > 90 && /^[ -~\u00a0-\u024f\u2010-\u2026]*$/.test(clean)) texts.add(clean);
      }
    } catch {
      // Some are broken on purpose.
    }
  }
  return [...texts];
}

function linesByLibreOffice(paragraphs: readonly string[]): string[] {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-lines-'));
  try {
    writeFileSync(join(folder, 'a.docx'), documentOf(paragraphs));
    const run = (program: string, ...options: string[]) =>
      execFileSync(program, options, { cwd: folder, stdio: 'pipe' });
    run('soffice', '--headless', '--convert-to', 'pdf', 'a.docx');
    run('pdftotext', '-raw', 'a.pdf', 'a.txt');
    const text = readFileSync(join(folder, 'a.txt'), 'utf8');
    return text
      .split(/[\n\f]/)
      .map(bare)
      .filter(Boolean);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

function documentOf(paragraphs: readonly string[]): Uint8Array {
  const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
  const body = paragraphs.map((text, order) => {
    const { font, points } = LOOKS[order % 3] ?? LOOKS[0];
    const fonts = `<w:rFonts w:ascii="${font}" w:hAnsi="${font}"/><w:kern w:val="2"/>`;
    const look = `<w:rPr>${fonts}<w:sz w:val="${points * 2}"/></w:rPr>`;
    return `<w:p><w:r>${look}<w:t>${escaped(text)}</w:t></w:r></w:p>`;
  });
  const page = `<w:sectPr><w:pgSz w:w="11906" w:h="16838"/><w:pgMar w:top="1440" w:bottom="1440" w:left="1440" w:right="1440"/></w:sectPr>`;
  const office = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml';
  const packageOf = 'http://schemas.openxmlformats.org/package/2006';
  const parts = {
    '[Content_Types].xml': `<Types xmlns="${packageOf}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/word/document.xml" ContentType="${office}"/></Types>`,
    '_rels/.rels': `<Relationships xmlns="${packageOf}/relationships"><Relationship Id="r" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`,
    'word/document.xml': `<w:document xmlns:w="${WORDS}"><w:body>${body.join('')}${page}</w:body></w:document>`,
  };
  const encoder = new TextEncoder();
  return writeZip(
    Object.entries(parts).map(([name, text]) => ({
      name,
      content: { bytes: encoder.encode(text) },
    })),
  );
}
