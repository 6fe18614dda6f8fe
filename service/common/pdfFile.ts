/** Letters that stand elsewhere in the encoding of PDFs than in Unicode. */
const MOVED: Readonly<Record<string, number>> = {
  '€': 0x80,
  '…': 0x85,
  Œ: 0x8c,
  '‘': 0x91,
  '’': 0x92,
  '“': 0x93,
  '”': 0x94,
  '–': 0x96,
  œ: 0x9c,
};

/** The fonts that each page may name. */
type Font = 'regular' | 'bold';

/** A line of text; `x` and `y` are points from the lower left corner of an A4 page. */
export function lineAt(x: number, y: number, size: number, font: Font, text: string): string {
  return `BT /${font} ${size} Tf ${x} ${y} Td ${written(text)} Tj ET`;
}

/** A PDF of what is drawn on each page. Every program has its letters, so it holds none. */
export function pdfFile(title: string, pages: readonly string[]): Uint8Array {
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;
  const kids = pages.map((_, at) => `${FIRST_PAGE + 2 * at} 0 R`);
  const parts = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids.join(' ')}] /Count ${pages.length} >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    `<< /Title ${written(title)} >>`,
    ...pages.flatMap((page, at) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents ${FIRST_PAGE + 2 * at + 1} 0 R /Resources << /Font << /regular 3 0 R /bold 4 0 R >> >> >>`,
      `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    ]),
  ];

  let file = '%PDF-1.4\n';
  const places = parts.map((part, at) => {
    const place = file.length;
    file += `${at + 1} 0 obj\n${part}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const count = parts.length + 1;
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${places.join('')}`;
  const end = `trailer\n<< /Size ${count} /Root 1 0 R /Info 5 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(file + table + end, 'latin1');
}

/** The number of its part; that of its drawing is one higher. */
const FIRST_PAGE = 6;

function written(text: string): string {
  const letters = Array.from(text, (letter) =>
    String.fromCharCode(MOVED[letter] ?? letter.charCodeAt(0)),
  );
  return `(${letters.join('').replace(/[\\()]/g, '\\$&')})`;
}
