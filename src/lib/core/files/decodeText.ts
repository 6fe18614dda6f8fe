export type TextEncoding = 'utf-8' | 'utf-16le' | 'utf-16be' | 'windows-1252';

export interface DecodedText {
  text: string;
  encoding: TextEncoding;
  /** As programs write that need the mark at its beginning to read accents, or that know no UTF-8. */
  marked: boolean;
}

/**
 * A text in the encodings that people's programs write; undefined when the bytes are no text. One that
 * was cut may end within a character, which is left out.
 */
export function decodeText(bytes: Uint8Array, { cut = false } = {}): DecodedText | undefined {
  const [first = 0, second = 0, third = 0] = bytes;
  if (first === 0xff && second === 0xfe) return decoded('utf-16le', bytes, true, cut);
  if (first === 0xfe && second === 0xff) return decoded('utf-16be', bytes, true, cut);
  if (bytes.subarray(0, LOOKED_AT).includes(0)) return undefined;
  try {
    return decoded('utf-8', bytes, first === 0xef && second === 0xbb && third === 0xbf, cut);
  } catch {
    // Every byte is a character of the encoding that older programs write.
    return decoded('windows-1252', bytes, true, cut);
  }
}

/** A zero stands near the beginning of whatever is no text. */
const LOOKED_AT = 8_000;

function decoded(
  encoding: TextEncoding,
  bytes: Uint8Array,
  marked: boolean,
  cut: boolean,
): DecodedText {
  const decoder = new TextDecoder(encoding, { fatal: encoding === 'utf-8' });
  return { text: decoder.decode(bytes, { stream: cut }), encoding, marked };
}
