/** Something that nobody may read. */
export interface HiddenValue {
  name: string;
  value: string;
}

/** Finds values that nobody may read, also in Base64, in addresses and in JSON. A value in disguise is not found. */
export interface HiddenValues {
  /** The text, with a mark in place of each. */
  cutFrom(text: string): string;
  /** The name of the first one that stands in there. */
  findIn(bytes: Uint8Array): string | undefined;
}

/** Shorter ones stand in every text. */
const SHORTEST = 4;
/** So long is a line of several that gives something away by itself. */
const LONG_LINE = 16;

interface Form {
  name: string;
  bytes: Buffer;
  /** Programs wrap it wherever they want. */
  isBase64: boolean;
}

interface Found extends Form {
  from: number;
  to: number;
}

export function hideValues(values: readonly HiddenValue[]): HiddenValues {
  // Whatever is looked through is read once, however many values there are.
  const byStart = new Map<number, Form[]>();
  const isStart = new Uint8Array(0x10000);
  for (const form of values.flatMap(formsOf)) {
    const start = startAt(form.bytes, 0);
    isStart[start] = 1;
    byStart.set(start, [...(byStart.get(start) ?? []), form]);
  }

  function find(bytes: Uint8Array, from: number): Found | undefined {
    if (byStart.size === 0) return undefined;
    for (let at = from; at < bytes.length; at += 1) {
      const start = startAt(bytes, at);
      if (isStart[start] === 0) continue;
      const found = (byStart.get(start) ?? []).flatMap((form) => {
        const to = endOf(form, bytes, at);
        return to === undefined ? [] : { ...form, from: at, to };
      });
      if (found.length > 0) return found.reduce((one, next) => (next.to > one.to ? next : one));
    }
    return undefined;
  }

  return {
    findIn: (bytes) => find(bytes, 0)?.name,
    cutFrom(text) {
      const bytes = Buffer.from(text);
      const parts: string[] = [];
      let from = 0;
      for (let found = find(bytes, 0); found; found = find(bytes, from)) {
        parts.push(bytes.toString('utf8', from, found.from), markFor(found, bytes));
        from = found.to;
      }
      return from === 0 ? text : parts.join('') + bytes.toString('utf8', from);
    },
  };
}

const AT_SIGN = 0x40;

function markFor({ isBase64, to }: Found, bytes: Uint8Array): string {
  const kind = isBase64 ? 'base64' : bytes[to] === AT_SIGN ? 'url credentials' : 'key';
  return `[${kind} redacted]`;
}

function formsOf({ name, value }: HiddenValue): Form[] {
  const whole = value.trim();
  // Of a key in several lines, each could be shown alone; the first and the last say only what it is.
  const lines = whole
    .split(/\s*\n\s*/)
    .filter((line) => line.length >= LONG_LINE && !line.startsWith('-----'));
  const plain = [whole, ...lines].filter((text) => Buffer.byteLength(text) >= SHORTEST);
  const written = plain.flatMap((text) => [
    text,
    encodeURIComponent(text.toWellFormed()),
    JSON.stringify(text).slice(1, -1),
  ]);
  const encoded = plain.flatMap(inBase64);
  return [
    ...[...new Set(written)].map((text) => ({ name, bytes: Buffer.from(text), isBase64: false })),
    ...[...new Set(encoded)].map((text) => ({ name, bytes: Buffer.from(text), isBase64: true })),
  ];
}

/** How a text looks within a longer one that was encoded: that depends on how many letters stand before it. */
function inBase64(text: string): string[] {
  return [0, 1, 2].flatMap((before) => {
    const bytes = Buffer.concat([Buffer.alloc(before), Buffer.from(text)]);
    // Letters at the ends have a part of their neighbours.
    const [from, to] = [Math.ceil((before * 8) / 6), Math.floor((bytes.length * 8) / 6)];
    return [bytes.toString('base64'), bytes.toString('base64url')].map((one) =>
      one.slice(from, to),
    );
  });
}

const isBreak = (byte: number | undefined) => byte === 0x0a || byte === 0x0d;

/** The first two letters, whatever line they stand in. */
function startAt(bytes: Uint8Array, at: number): number {
  let next = at + 1;
  while (isBreak(bytes[next])) next += 1;
  return ((bytes[at] ?? 0) << 8) | (bytes[next] ?? 0);
}

function endOf({ bytes: wanted, isBase64 }: Form, bytes: Uint8Array, from: number) {
  let at = from;
  for (const byte of wanted) {
    if (isBase64) while (isBreak(bytes[at])) at += 1;
    if (bytes[at] !== byte) return undefined;
    at += 1;
  }
  return at;
}
