export type ImageKind = 'png' | 'gif' | 'bmp' | 'webp' | 'jpeg';

export interface SniffedImage {
  kind: ImageKind;
  width: number;
  height: number;
}

/** Tells from its first bytes what a picture is and how large, without decoding it. */
export function sniffImage(bytes: Uint8Array): SniffedImage | undefined {
  if (bytes.length < 26) return undefined;
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const found = KINDS.find(({ isKind }) => isKind(view));
  const [width = 0, height = 0] = found?.sizeOf(view) ?? [];
  return found && width > 0 && height > 0 ? { kind: found.kind, width, height } : undefined;
}

type Size = readonly [width: number, height: number];

const says = (view: DataView, at: number, letters: string) =>
  [...letters].every((letter, place) => view.getUint8(at + place) === letter.charCodeAt(0));

const KINDS: readonly {
  kind: ImageKind;
  isKind: (view: DataView) => boolean;
  sizeOf: (view: DataView) => Size | undefined;
}[] = [
  {
    kind: 'png',
    isKind: (view) => view.getUint32(0) === 0x89504e47 && says(view, 12, 'IHDR'),
    sizeOf: (view) => [view.getUint32(16), view.getUint32(20)],
  },
  {
    kind: 'gif',
    isKind: (view) => says(view, 0, 'GIF87a') || says(view, 0, 'GIF89a'),
    sizeOf: (view) => [view.getUint16(6, true), view.getUint16(8, true)],
  },
  {
    kind: 'bmp',
    isKind: (view) => says(view, 0, 'BM'),
    // A height below 0 says that the first row is the upper one.
    sizeOf: (view) => [view.getInt32(18, true), Math.abs(view.getInt32(22, true))],
  },
  {
    kind: 'webp',
    isKind: (view) => says(view, 0, 'RIFF') && says(view, 8, 'WEBP'),
    sizeOf: webpSize,
  },
  { kind: 'jpeg', isKind: (view) => view.getUint16(0) === 0xffd8, sizeOf: jpegSize },
];

function webpSize(view: DataView): Size | undefined {
  if (says(view, 12, 'VP8L')) {
    const packed = view.getUint32(21, true);
    return [(packed & 0x3fff) + 1, ((packed >>> 14) & 0x3fff) + 1];
  }
  if (view.byteLength < 30) return undefined;
  if (says(view, 12, 'VP8X')) {
    // Numbers of three bytes, each one below what is meant.
    const side = (at: number) => (view.getUint32(at, true) >>> 8) + 1;
    return [side(23), side(26)];
  }
  return says(view, 12, 'VP8 ')
    ? [view.getUint16(26, true) & 0x3fff, view.getUint16(28, true) & 0x3fff]
    : undefined;
}

/** The size stands in the header of the frame, behind segments of any length. */
function jpegSize(view: DataView): Size | undefined {
  for (let at = 2; at + 9 <= view.byteLength; at += 2 + view.getUint16(at + 2)) {
    if (view.getUint8(at) !== 0xff) return undefined;
    const marker = view.getUint8(at + 1);
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (isFrame) return [view.getUint16(at + 7), view.getUint16(at + 5)];
  }
  return undefined;
}
