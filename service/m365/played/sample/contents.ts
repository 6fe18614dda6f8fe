import { newDeck } from '@dovrane/engines/deck/write/newDeck.ts';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { keepContent } from '../../../common/contents.ts';
import { lineAt, pdfFile } from '../../../common/pdfFile.ts';
import type { Service } from '../../../common/service.ts';
import { loadSharp } from '../../../common/sharp.ts';
import { wordFile } from '../../../documents/wordFile.ts';
import type { Content } from '../changes.ts';
import { SAMPLE_WORDS } from './words.ts';

/** What the files of the played drive hold, by their endings. */
export type SampleContents = Readonly<
  Record<'docx' | 'xlsx' | 'pptx' | 'pdf' | 'jpg' | 'txt' | 'zip', Content>
>;

export async function sampleContents(service: Service, locale: Locale): Promise<SampleContents> {
  const { tides: title, about: text, budget, harbour, crew } = SAMPLE_WORDS[locale];
  const keep = (bytes: Uint8Array): Content => ({
    sha256: keepContent(service, bytes),
    size: bytes.length,
  });
  const plain = Buffer.from(`${text}\n`);
  const rows = [
    [
      { value: budget, look: 'heading' as const },
      { value: 'CHF', look: 'heading' as const },
    ],
    [{ value: harbour }, { value: 4200, look: 'money' as const }],
    [{ value: crew }, { value: 1850, look: 'money' as const }],
    [{ value: '' }, { value: '=B2+B3', look: 'moneyTotal' as const }],
  ];
  return {
    docx: keep(wordFile({ title, locale, text })),
    xlsx: keep(newWorkbook([{ name: budget, rows, frozenRows: 1 }])),
    pptx: keep(
      newDeck({
        title: harbour,
        language: locale,
        slides: [{ kind: 'title', title: harbour, points: [{ level: 0, words: [{ text }] }] }],
      }),
    ),
    pdf: keep(
      pdfFile(title, [
        [lineAt(56, 770, 22, 'bold', title), lineAt(56, 730, 11, 'regular', text)].join('\n'),
      ]),
    ),
    jpg: keep(await photo()),
    txt: keep(plain),
    zip: keep(writeZip([{ name: `${title}.txt`, content: { bytes: plain } }])),
  };
}

const SEA = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200">
  <rect width="320" height="200" fill="#9cc4d8" /><circle cx="250" cy="50" r="20" fill="#f4d58d" />
  <path d="M0 140q40-16 80 0t80 0 80 0 80 0v60H0z" fill="#2f7d95" />
  <path d="M120 132h70l-16 20h-40zM150 40v84h-44zM158 56v68h32z" fill="#fffdf9" />
</svg>`;

async function photo(): Promise<Uint8Array> {
  const sharp = await loadSharp();
  return sharp(Buffer.from(SEA)).resize(960).jpeg().toBuffer();
}
