import { UnreadableFile } from './unreadableFile.ts';

/** A text with how it was written, so that it can be written in the same way again. */
export interface Encoded {
  text: string;
  encoding: 'utf-8' | 'utf-16le' | 'utf-16be';
  /** The file begins with a mark of its byte order. */
  marked: boolean;
}

const MARK = '\ufeff';

export function decodeXml(bytes: Uint8Array): Encoded {
  const encoding = encodingOf(bytes);
  try {
    const text = new TextDecoder(encoding, { fatal: true, ignoreBOM: true }).decode(bytes);
    const marked = text.startsWith(MARK);
    return { text: marked ? text.slice(1) : text, encoding, marked };
  } catch {
    // Changed and written again, letters that cannot be read would be lost.
    throw new UnreadableFile('bad-xml', `it is not written in ${encoding}`);
  }
}

function encodingOf([first, second]: Uint8Array): Encoded['encoding'] {
  if ((first === 0xff && second === 0xfe) || (first === 0x3c && second === 0)) return 'utf-16le';
  if ((first === 0xfe && second === 0xff) || (first === 0 && second === 0x3c)) return 'utf-16be';
  return 'utf-8';
}

export function encodeXml({ text, encoding, marked }: Encoded): Uint8Array {
  const whole = marked ? MARK + text : text;
  if (encoding === 'utf-8') return new TextEncoder().encode(whole);
  const bytes = new Uint8Array(whole.length * 2);
  const view = new DataView(bytes.buffer);
  for (let at = 0; at < whole.length; at += 1) {
    view.setUint16(at * 2, whole.charCodeAt(at), encoding === 'utf-16le');
  }
  return bytes;
}
