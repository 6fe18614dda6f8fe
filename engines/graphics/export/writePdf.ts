/** A page as pixels, with its words over them, unseen: so they can be found and copied. */
export interface PdfPage {
  /** In pixels of a page, of which an inch has 96. */
  width: number;
  height: number;
  pixels: {
    width: number;
    height: number;
    /** Red, green, blue and opacity of each. */
    data: Uint8Array | Uint8ClampedArray;
  };
  words: readonly PdfWords[];
}

/** Words in one line. */
export interface PdfWords {
  text: string;
  /** Where the line begins on the page and how it is turned, as SVG writes a matrix. */
  matrix: readonly [number, number, number, number, number, number];
  fontSize: number;
  width: number;
}

const POINTS = 0.75;
const encoder = new TextEncoder();

export async function writePdf(pages: readonly PdfPage[]): Promise<Uint8Array<ArrayBuffer>> {
  const pdf = new PdfFile();
  const [catalogue, tree, font] = [pdf.reserve(), pdf.reserve(), pdf.reserve()];
  const letters = new Letters();
  const kids: number[] = [];
  for (const page of pages) kids.push(await addPage(pdf, page, { tree, font, letters }));
  pdf.put(catalogue, `<< /Type /Catalog /Pages ${tree} 0 R >>`);
  const list = kids.map((id) => `${id} 0 R`).join(' ');
  pdf.put(tree, `<< /Type /Pages /Kids [${list}] /Count ${kids.length} >>`);
  await addFont(pdf, font, letters);
  return pdf.end(catalogue);
}

interface Shared {
  tree: number;
  font: number;
  letters: Letters;
}

async function addPage(
  pdf: PdfFile,
  page: PdfPage,
  { tree, font, letters }: Shared,
): Promise<number> {
  const { width, height, data } = page.pixels;
  const picture = await pdf.addStream(
    rgbOf(data),
    `/Type /XObject /Subtype /Image /Width ${width} /Height ${height} /ColorSpace /DeviceRGB /BitsPerComponent 8`,
  );
  const [w, h] = [page.width * POINTS, page.height * POINTS];
  const drawn = [
    `q ${n(w)} 0 0 ${n(h)} 0 0 cm /P Do Q`,
    'BT 3 Tr',
    ...page.words.flatMap((words) => lineOf(words, page.height, letters)),
    'ET',
  ].join('\n');
  const content = await pdf.addStream(encoder.encode(drawn), '');
  return pdf.add(
    `<< /Type /Page /Parent ${tree} 0 R /MediaBox [0 0 ${n(w)} ${n(h)}] /Contents ${content} 0 R ` +
      `/Resources << /XObject << /P ${picture} 0 R >> /Font << /F ${font} 0 R >> >> >>`,
  );
}

/** Pages of a PDF begin at their lower edge. Each letter is taken to be one em wide, and the line then as wide as it is. */
function lineOf(
  { text, matrix, fontSize, width }: PdfWords,
  pageHeight: number,
  letters: Letters,
): string[] {
  const codes = Array.from(text.replace(/\s+/g, ' '), (letter) => letters.codeOf(letter));
  if (codes.length === 0 || fontSize <= 0) return [];
  const [a, b, c, d, e, f] = matrix;
  const place = [a, -b, -c, d, e, pageHeight - f].map((part) => n(part * POINTS)).join(' ');
  const scale = Math.max(1, (width / (codes.length * fontSize)) * 100);
  return [`${place} Tm /F ${n(fontSize)} Tf ${n(scale)} Tz <${codes.join('')}> Tj`];
}

/** Numbers the letters of a file in the order in which they come. */
class Letters {
  readonly #codes = new Map<string, string>();

  codeOf(letter: string): string {
    const known = this.#codes.get(letter);
    const code = known ?? hex(this.#codes.size + 1);
    if (known === undefined) this.#codes.set(letter, code);
    return code;
  }

  /** What each number stands for, as readers want it. */
  rows(): string[] {
    return Array.from(this.#codes, ([letter, code]) => {
      const units = Array.from({ length: letter.length }, (_, at) => hex(letter.charCodeAt(at)));
      return `<${code}> <${units.join('')}>`;
    });
  }
}

/** A font without a look: nobody sees its letters. */
async function addFont(pdf: PdfFile, id: number, letters: Letters): Promise<void> {
  const unicode = [
    '/CIDInit /ProcSet findresource begin 12 dict begin begincmap',
    '/CMapName /Words def /CMapType 2 def',
    '1 begincodespacerange <0000> <FFFF> endcodespacerange',
    ...inHundreds(letters.rows()),
    'endcmap CMapName currentdict /CMap defineresource pop end end',
  ].join('\n');
  const map = await pdf.addStream(encoder.encode(unicode), '');
  const descriptor = pdf.add(
    '<< /Type /FontDescriptor /FontName /Words /Flags 4 /FontBBox [0 -200 1000 800] /ItalicAngle 0 ' +
      '/Ascent 800 /Descent -200 /CapHeight 700 /StemV 80 >>',
  );
  const outlines = pdf.add(
    '<< /Type /Font /Subtype /CIDFontType2 /BaseFont /Words /DW 1000 ' +
      '/CIDSystemInfo << /Registry (Adobe) /Ordering (Identity) /Supplement 0 >> ' +
      `/FontDescriptor ${descriptor} 0 R >>`,
  );
  pdf.put(
    id,
    '<< /Type /Font /Subtype /Type0 /BaseFont /Words /Encoding /Identity-H ' +
      `/DescendantFonts [${outlines} 0 R] /ToUnicode ${map} 0 R >>`,
  );
}

const inHundreds = (rows: readonly string[]) =>
  Array.from({ length: Math.ceil(rows.length / 100) }, (_, at) => {
    const part = rows.slice(at * 100, at * 100 + 100);
    return `${part.length} beginbfchar\n${part.join('\n')}\nendbfchar`;
  });

/** The objects of a file, and where each begins. */
class PdfFile {
  readonly #parts: Uint8Array[] = [encoder.encode('%PDF-1.7\n%\u00e9\u00e9\n')];
  readonly #starts: number[] = [];
  #length = this.#parts[0]?.length ?? 0;

  reserve(): number {
    this.#starts.push(0);
    return this.#starts.length;
  }

  put(id: number, body: string, stream?: Uint8Array): void {
    this.#starts[id - 1] = this.#length;
    this.#write(`${id} 0 obj\n${body}\n`);
    if (stream) {
      this.#write('stream\n');
      this.#append(stream);
      this.#write('\nendstream\n');
    }
    this.#write('endobj\n');
  }

  add(body: string): number {
    const id = this.reserve();
    this.put(id, body);
    return id;
  }

  async addStream(data: Uint8Array<ArrayBuffer>, entries: string): Promise<number> {
    const packed = await deflated(data);
    const id = this.reserve();
    this.put(id, `<< ${entries} /Filter /FlateDecode /Length ${packed.length} >>`, packed);
    return id;
  }

  end(catalogue: number): Uint8Array<ArrayBuffer> {
    const at = this.#length;
    const rows = this.#starts.map((start) => `${String(start).padStart(10, '0')} 00000 n \n`);
    const size = rows.length + 1;
    this.#write(
      `xref\n0 ${size}\n0000000000 65535 f \n${rows.join('')}` +
        `trailer\n<< /Size ${size} /Root ${catalogue} 0 R >>\nstartxref\n${at}\n%%EOF\n`,
    );
    const file = new Uint8Array(this.#length);
    let place = 0;
    for (const part of this.#parts) {
      file.set(part, place);
      place += part.length;
    }
    return file;
  }

  #write(text: string) {
    this.#append(encoder.encode(text));
  }

  #append(part: Uint8Array) {
    this.#parts.push(part);
    this.#length += part.length;
  }
}

async function deflated(data: Uint8Array<ArrayBuffer>): Promise<Uint8Array> {
  const packed = new Blob([data]).stream().pipeThrough(new CompressionStream('deflate'));
  return new Uint8Array(await new Response(packed).arrayBuffer());
}

function rgbOf(data: Uint8Array | Uint8ClampedArray): Uint8Array<ArrayBuffer> {
  const rgb = new Uint8Array((data.length / 4) * 3);
  for (let from = 0, to = 0; from < data.length; from += 4) {
    rgb[to++] = data[from] ?? 0;
    rgb[to++] = data[from + 1] ?? 0;
    rgb[to++] = data[from + 2] ?? 0;
  }
  return rgb;
}

const n = (number: number) => String(Math.round(number * 1000) / 1000);
const hex = (code: number) => code.toString(16).padStart(4, '0');
