/** A font file whose names are only these: what is cut from a font may not always keep its name. */
export function renameFont(
  file: Buffer,
  { family, style, licence }: { family: string; style: string; licence: string },
): Buffer {
  const names = nameTable([
    [1, family],
    [2, style],
    [4, `${family} ${style}`],
    [6, `${family}-${style}`.replaceAll(' ', '')],
    [13, licence],
  ]);
  const tables = tablesOf(file).filter(({ tag }) => tag !== 'name' && tag !== 'post');
  const own = [
    { tag: 'name', content: names },
    { tag: 'post', content: withoutGlyphNames(file) },
  ];
  return joined(file.readUInt32BE(0), [...tables, ...own]);
}

/** The part of the table that tells where lines go under letters. */
function withoutGlyphNames(file: Buffer): Buffer {
  const table = tablesOf(file).find(({ tag }) => tag === 'post')?.content ?? Buffer.alloc(32);
  const head = Buffer.from(table.subarray(0, 32));
  head.writeUInt32BE(0x00030000, 0);
  return head;
}

interface Table {
  tag: string;
  content: Buffer;
}

export function tablesOf(file: Buffer): Table[] {
  return Array.from({ length: file.readUInt16BE(4) }, (_, row) => {
    const at = 12 + row * 16;
    const start = file.readUInt32BE(at + 8);
    const content = file.subarray(start, start + file.readUInt32BE(at + 12));
    return { tag: file.toString('latin1', at, at + 4), content };
  });
}

/** For Windows, in English, which every program reads. */
function nameTable(names: readonly (readonly [id: number, text: string])[]): Buffer {
  const texts = names.map(([, text]) => Buffer.from(text, 'utf16le').swap16());
  const head = Buffer.alloc(6 + names.length * 12);
  head.writeUInt16BE(names.length, 2);
  head.writeUInt16BE(head.length, 4);
  let from = 0;
  for (const [row, [id]] of names.entries()) {
    const length = texts[row]?.length ?? 0;
    for (const [place, number] of [3, 1, 0x409, id, length, from].entries()) {
      head.writeUInt16BE(number, 6 + row * 12 + place * 2);
    }
    from += length;
  }
  return Buffer.concat([head, ...texts]);
}

function joined(kind: number, tables: Table[]): Buffer {
  const sorted = tables.toSorted((a, b) => (a.tag < b.tag ? -1 : 1));
  const head = Buffer.alloc(12 + sorted.length * 16);
  const largest = 2 ** Math.floor(Math.log2(sorted.length));
  head.writeUInt32BE(kind, 0);
  head.writeUInt16BE(sorted.length, 4);
  head.writeUInt16BE(largest * 16, 6);
  head.writeUInt16BE(Math.log2(largest), 8);
  head.writeUInt16BE((sorted.length - largest) * 16, 10);
  let from = head.length;
  const contents = sorted.map(({ tag, content }, row) => {
    const at = 12 + row * 16;
    head.write(tag, at, 'latin1');
    head.writeUInt32BE(checksum(content), at + 4);
    head.writeUInt32BE(from, at + 8);
    head.writeUInt32BE(content.length, at + 12);
    const padded = Buffer.concat([content, Buffer.alloc(-content.length & 3)]);
    from += padded.length;
    return padded;
  });
  return Buffer.concat([head, ...contents]);
}

function checksum(content: Buffer): number {
  const padded = Buffer.concat([content, Buffer.alloc(-content.length & 3)]);
  let sum = 0;
  for (let at = 0; at < padded.length; at += 4) sum = (sum + padded.readUInt32BE(at)) >>> 0;
  return sum;
}
