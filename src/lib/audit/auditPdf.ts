import {
  AFRelationship,
  PDFDocument,
  PDFHexString,
  PDFName,
  PDFString,
  rgb,
  type PDFFont,
  type PDFPage,
} from '@cantoo/pdf-lib';
import * as fontkit from 'fontkit';
import { evidenceOf } from '#lib/core/evidence.ts';
import type { AuditRecord } from './auditRecord.ts';
import type { AuditBlock, BlockKind } from './sheetBlocks.ts';
import { srgbProfile } from './srgbProfile.ts';

/** A4, in points. */
const AUDIT_PAGE = { width: 595.28, height: 841.89, margin: 56 };
const { width: WIDTH, height: HEIGHT, margin: MARGIN } = AUDIT_PAGE;
const TEXT_WIDTH = WIDTH - 2 * MARGIN;
const TOP = HEIGHT - MARGIN;
const FOOT = MARGIN - 8;
const LOWEST = FOOT + 24;

interface Style {
  size: number;
  face: 'regular' | 'bold';
  gap: number;
  indent: number;
}

const BLOCK_STYLES: Readonly<Record<BlockKind, Style>> = {
  eyebrow: { size: 8, face: 'regular', gap: 4, indent: 0 },
  title: { size: 18, face: 'bold', gap: 10, indent: 0 },
  heading: { size: 13, face: 'bold', gap: 14, indent: 0 },
  subheading: { size: 11, face: 'bold', gap: 10, indent: 0 },
  text: { size: 9.5, face: 'regular', gap: 4, indent: 0 },
  item: { size: 9.5, face: 'regular', gap: 3, indent: 12 },
};

const INK = rgb(0.1, 0.1, 0.1);
const GREY = rgb(0.35, 0.35, 0.35);
const FOOT_SIZE = 7.5;

type FontBytes = Uint8Array | ArrayBuffer;

export interface AuditPdfInput {
  title: string;
  lang: string;
  blocks: readonly AuditBlock[];
  record: AuditRecord;
  fileName: string;
  digest: string;
  digestLabel: string;
  digestNote: string;
  recordLabel: string;
  evidenceLabel: string;
  signatureLabel?: string;
  signature: {
    alg: string;
    keyId: string;
    value: string;
    digest: string;
    publicKeyUrl: string;
  } | null;
  generatedAt: Date;
  /** `others` has letters that these lack, such as Greek and Cyrillic ones. */
  fonts: {
    regular: FontBytes;
    bold: FontBytes;
    others?: { regular: FontBytes; bold: FontBytes };
  };
}

/** A sheet as a file for archives (PDF/A-3B), with its record, the evidence and the signature in it. */
export async function auditPdf(input: AuditPdfInput): Promise<Uint8Array> {
  const { lang, blocks, record, fileName, digest, signature, generatedAt, fonts } = input;
  const pdf = await PDFDocument.create({ updateMetadata: false });
  pdf.registerFontkit(fontkit as never);
  const faceOf = async (...files: (FontBytes | undefined)[]) =>
    new Face(
      await Promise.all(
        files.flatMap((file) => (file ? pdf.embedFont(file, { subset: true }) : [])),
      ),
    );
  const regular = await faceOf(fonts.regular, fonts.others?.regular);
  const faces = { regular, bold: await faceOf(fonts.bold, fonts.others?.bold) };

  const title = regular.safe(input.title);
  pdf.setTitle(title, { showInWindowTitleBar: true });
  pdf.setLanguage(lang);
  pdf.setCreator('Dovrane');
  pdf.setProducer('Dovrane');
  pdf.setCreationDate(generatedAt);
  pdf.setModificationDate(generatedAt);

  const size: [number, number] = [WIDTH, HEIGHT];
  let page = pdf.addPage(size);
  let y = TOP;
  for (const { kind, text } of blocks) {
    const { size: letters, face: name, gap, indent } = BLOCK_STYLES[kind];
    const face = faces[name];
    const words = face.safe(text).trim();
    if (!words) continue;
    y -= gap;
    for (const line of wrap(words, TEXT_WIDTH - indent, (part) => face.widthOf(part, letters))) {
      const height = letters * 1.35;
      if (y - height < LOWEST) {
        page = pdf.addPage(size);
        y = TOP;
      }
      y -= height;
      face.draw(page, line, {
        x: MARGIN + indent,
        y,
        size: letters,
        color: kind === 'eyebrow' ? GREY : INK,
      });
    }
  }

  const pages = pdf.getPages();
  const foot = regular.safe(digestFooter(input.digestLabel, digest, input.digestNote));
  const footLines = wrap(foot, TEXT_WIDTH - 48, (part) => regular.widthOf(part, FOOT_SIZE));
  for (const [at, one] of pages.entries()) {
    const number = `${at + 1} / ${pages.length}`;
    const look = { size: FOOT_SIZE, color: GREY };
    const x = WIDTH - MARGIN - regular.widthOf(number, FOOT_SIZE);
    regular.draw(one, number, { ...look, x, y: FOOT });
    for (const [row, line] of footLines.entries()) {
      regular.draw(one, line, { ...look, x: MARGIN, y: FOOT - 10 * row });
    }
  }

  const attach = (
    name: string,
    text: string,
    description: string,
    afRelationship: AFRelationship,
  ) =>
    pdf.attach(new TextEncoder().encode(text), `${fileName}${name}`, {
      mimeType: 'application/json',
      description,
      creationDate: generatedAt,
      modificationDate: generatedAt,
      afRelationship,
    });
  await attach('.json', JSON.stringify(record, null, 2), input.recordLabel, AFRelationship.Data);
  await attach('.evidence.json', evidenceOf(record), input.evidenceLabel, AFRelationship.Data);
  if (signature) {
    const { alg, keyId, value, publicKeyUrl } = signature;
    const signed = {
      alg,
      keyId,
      digest: signature.digest,
      signature: value,
      publicKey: publicKeyUrl,
    };
    const label = input.signatureLabel ?? 'Signature';
    await attach(
      '.signature.json',
      JSON.stringify(signed, null, 2),
      label,
      AFRelationship.Supplement,
    );
  }

  declareArchive(pdf, { title, lang, at: generatedAt, digest });
  return pdf.save({ useObjectStreams: false });
}

/** Several fonts as one: each letter is drawn in the first that has it. */
class Face {
  readonly #fonts: readonly { font: PDFFont; letters: ReadonlySet<number> }[];
  /** Words come again, and measuring takes long. */
  readonly #widths = new Map<string, number>();

  constructor(fonts: readonly PDFFont[]) {
    this.#fonts = fonts.map((font) => ({ font, letters: new Set(font.getCharacterSet()) }));
  }

  /** A letter that no font has is a question mark. */
  safe(text: string): string {
    return [...text.replace(/\s+/g, ' ')]
      .map((letter) => (this.#fontOf(letter) ? letter : '?'))
      .join('');
  }

  #fontOf(letter: string): PDFFont | undefined {
    return this.#fonts.find(({ letters }) => letters.has(letter.codePointAt(0) ?? 0))?.font;
  }

  #runs(text: string): { font: PDFFont; text: string }[] {
    const runs: { font: PDFFont; text: string }[] = [];
    for (const letter of text) {
      const last = runs.at(-1);
      const font = (letter === ' ' ? last?.font : undefined) ?? this.#fontOf(letter);
      if (!font) continue;
      if (last?.font === font) last.text += letter;
      else runs.push({ font, text: letter });
    }
    return runs;
  }

  /** The sum of its words: the same lines as measured at once, and much sooner. */
  widthOf(text: string, size: number): number {
    return (
      text.split(/( )/).reduce((sum, word) => sum + (word ? this.#widthOfWord(word) : 0), 0) * size
    );
  }

  #widthOfWord(word: string): number {
    const known = this.#widths.get(word);
    if (known !== undefined) return known;
    const width = this.#runs(word).reduce(
      (sum, run) => sum + run.font.widthOfTextAtSize(run.text, 1),
      0,
    );
    this.#widths.set(word, width);
    return width;
  }

  draw(
    page: PDFPage,
    text: string,
    { x, ...look }: { x: number; y: number; size: number; color: typeof INK },
  ): void {
    let at = x;
    for (const run of this.#runs(text)) {
      page.drawText(run.text, { ...look, x: at, font: run.font });
      at += run.font.widthOfTextAtSize(run.text, look.size);
    }
  }
}

export const digestFooter = (label: string, digest: string, note: string): string =>
  `${label} ${digest} — ${note}`;

/** Lines that fit. A word that is too wide alone is cut. */
export function wrap(text: string, width: number, measure: (text: string) => number): string[] {
  const lines: string[] = [];
  let line = '';
  for (let word of text.split(/\s+/).filter(Boolean)) {
    const next = line ? `${line} ${word}` : word;
    if (measure(next) <= width) {
      line = next;
      continue;
    }
    if (line) lines.push(line);
    while (measure(word) > width) {
      const letters = [...word];
      let count = letters.length - 1;
      while (count > 1 && measure(letters.slice(0, count).join('')) > width) count--;
      if (count < 1) break;
      lines.push(letters.slice(0, count).join(''));
      word = letters.slice(count).join('');
    }
    line = word;
  }
  if (line) lines.push(line);
  return lines;
}

interface Archive {
  title: string;
  lang: string;
  at: Date;
  digest: string;
}

function declareArchive(pdf: PDFDocument, { title, lang, at, digest }: Archive): void {
  const { context, catalog } = pdf;
  const metadata = context.stream(new TextEncoder().encode(xmpOf({ title, lang, at })), {
    Type: 'Metadata',
    Subtype: 'XML',
  });
  catalog.set(PDFName.of('Metadata'), context.register(metadata));
  const profile = context.register(context.stream(srgbProfile(), { N: 3 }));
  const space = PDFString.of('sRGB IEC61966-2.1');
  const intent = context.obj({
    Type: 'OutputIntent',
    S: 'GTS_PDFA1',
    OutputConditionIdentifier: space,
    Info: space,
    DestOutputProfile: profile,
  });
  catalog.set(PDFName.of('OutputIntents'), context.obj([intent]));
  const id = PDFHexString.of(
    digest
      .replace(/[^\da-f]/gi, '')
      .slice(0, 32)
      .padEnd(32, '0'),
  );
  context.trailerInfo.ID = context.obj([id, id]);
}

const SIGNS: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
};
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => SIGNS[sign] ?? sign);

export function xmpOf({ title, lang, at }: Omit<Archive, 'digest'>): string {
  const date = at.toISOString().replace(/\.\d+Z$/, 'Z');
  return `<?xpacket begin="\uFEFF" id="W5M0MpCehiHzreSzNTczkc9d"?>
<x:xmpmeta xmlns:x="adobe:ns:meta/">
 <rdf:RDF xmlns:rdf="http://www.w3.org/1999/02/22-rdf-syntax-ns#">
  <rdf:Description rdf:about="" xmlns:pdfaid="http://www.aiim.org/pdfa/ns/id/" xmlns:dc="http://purl.org/dc/elements/1.1/" xmlns:xmp="http://ns.adobe.com/xap/1.0/" xmlns:pdf="http://ns.adobe.com/pdf/1.3/">
   <pdfaid:part>3</pdfaid:part>
   <pdfaid:conformance>B</pdfaid:conformance>
   <dc:format>application/pdf</dc:format>
   <dc:title><rdf:Alt><rdf:li xml:lang="x-default">${escaped(title)}</rdf:li></rdf:Alt></dc:title>
   <dc:language><rdf:Bag><rdf:li>${escaped(lang)}</rdf:li></rdf:Bag></dc:language>
   <xmp:CreateDate>${date}</xmp:CreateDate>
   <xmp:ModifyDate>${date}</xmp:ModifyDate>
   <xmp:CreatorTool>Dovrane</xmp:CreatorTool>
   <pdf:Producer>Dovrane</pdf:Producer>
  </rdf:Description>
 </rdf:RDF>
</x:xmpmeta>
<?xpacket end="w"?>`;
}
