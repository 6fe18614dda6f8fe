import { expect, it, vi } from 'vitest';
import { decodeDocumentImages } from './decodeDocumentImages.ts';
import { planDocumentImages } from './planDocumentImages.ts';
import { sniffImage } from '../../office/sniffImage.ts';

/** The first bytes of a picture: texts at their places, and numbers of so many bits. */
function bytesOf(length: number, write: (view: DataView) => void, ...texts: [number, string][]) {
  const bytes = new Uint8Array(length);
  for (const [at, text] of texts) bytes.set(Buffer.from(text, 'latin1'), at);
  write(new DataView(bytes.buffer));
  return bytes;
}

const png = (width: number, height: number, length = 26) =>
  bytesOf(
    length,
    (view) => {
      if (length < 24) return;
      view.setUint32(16, width);
      view.setUint32(20, height);
    },
    [0, '\x89PNG\r\n\x1a\n'],
    [12, 'IHDR'],
  );

it.each([
  ['png', png(640, 480), { kind: 'png', width: 640, height: 480 }],
  ['a png that breaks off', png(640, 480, 25), undefined],
  ['a png without a size', png(0, 480), undefined],
  [
    'gif',
    bytesOf(26, (view) => (view.setUint16(6, 3, true), view.setUint16(8, 5, true)), [0, 'GIF89a']),
    { kind: 'gif', width: 3, height: 5 },
  ],
  [
    'a bmp that begins with its upper row',
    bytesOf(26, (view) => (view.setInt32(18, 7, true), view.setInt32(22, -9, true)), [0, 'BM']),
    { kind: 'bmp', width: 7, height: 9 },
  ],
  [
    'webp with more than a picture',
    bytesOf(
      30,
      (view) => (
        view.setUint16(24, 69_999 & 0xffff, true),
        view.setUint8(26, 1),
        view.setUint16(27, 3, true)
      ),
      [0, 'RIFF'],
      [8, 'WEBPVP8X'],
    ),
    { kind: 'webp', width: 70_000, height: 4 },
  ],
  [
    'lossy webp',
    bytesOf(
      30,
      (view) => (view.setUint16(26, 0xc000 | 11, true), view.setUint16(28, 13, true)),
      [0, 'RIFF'],
      [8, 'WEBPVP8 '],
    ),
    { kind: 'webp', width: 11, height: 13 },
  ],
  [
    'lossless webp',
    bytesOf(30, (view) => view.setUint32(21, 16 | (18 << 14), true), [0, 'RIFF'], [8, 'WEBPVP8L']),
    { kind: 'webp', width: 17, height: 19 },
  ],
  [
    'another file in the same container',
    bytesOf(30, () => {}, [0, 'RIFF'], [8, 'WEBPALPH']),
    undefined,
  ],
  [
    'a jpeg whose size follows a table',
    bytesOf(
      26,
      (view) => (view.setUint16(4, 4), view.setUint16(8 + 5, 23), view.setUint16(8 + 7, 29)),
      [0, '\xff\xd8\xff\xc4'],
      [8, '\xff\xc2'],
    ),
    { kind: 'jpeg', width: 29, height: 23 },
  ],
  ['a jpeg without a size', bytesOf(26, () => {}, [0, '\xff\xd8']), undefined],
])('reads the size of %s', (_, bytes, found) => {
  expect(sniffImage(bytes)).toEqual(found);
});

it('decodes pictures smaller until all fit, and leaves out what is too large', () => {
  const sizesOf = (...images: [number, number][]) =>
    planDocumentImages(images.map(([width, height], at) => [`${at}`, png(width, height)])).map(
      ({ name, width, height, smaller }) => [name, width, height, smaller],
    );
  expect(sizesOf([4000, 1000], [10, 10])).toEqual([
    ['0', 2048, 512, true],
    ['1', 10, 10, false],
  ]);
  const many = sizesOf(...Array.from({ length: 20 }, (): [number, number] => [3000, 3000]));
  expect([many.length, many[0]]).toEqual([20, ['0', 1000, 1000, true]]);
  // The first is too large by itself, the last one together with the others.
  const large = Array.from({ length: 9 }, (): [number, number] => [7000, 7000]);
  expect(sizesOf([8000, 8000], ...large).map(([name]) => name)).toEqual([...'12345678']);
});

it('decodes one picture after the other, and stops when nobody waits', async () => {
  const plan = planDocumentImages([
    ['fits', png(4000, 10)],
    ['larger than it said', png(10, 10)],
    ['broken', png(20, 20)],
    ['late', png(30, 30)],
    ['never', png(40, 40)],
  ]);
  const closed: string[] = [];
  const settled = new Map<string, boolean>();
  let gone = false;
  const decode = vi.fn(async (blob: Blob, options: ImageBitmapOptions): Promise<ImageBitmap> => {
    const { name = '' } = plan[decode.mock.calls.length - 1] ?? {};
    expect(blob.type).toBe('image/png');
    if (name === 'broken') throw new Error('no picture');
    if (name === 'late') gone = true;
    const width = options.resizeWidth ?? (name === 'late' ? 30 : 100);
    return { width, height: options.resizeHeight ?? 30, close: () => void closed.push(name) };
  });
  await decodeDocumentImages(
    plan,
    { gone: () => gone, settled: (name, bitmap) => settled.set(name, bitmap !== undefined) },
    decode,
  );
  expect(decode.mock.calls[0]?.[1]).toEqual({
    resizeWidth: 2048,
    resizeHeight: 5,
    resizeQuality: 'high',
  });
  expect([...settled]).toEqual([
    ['fits', true],
    ['larger than it said', false],
    ['broken', false],
  ]);
  expect(closed).toEqual(['larger than it said', 'late']);
});
