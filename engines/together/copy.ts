import { EMPTY_VERSION, versionHolds, versionIn, type Version } from './version.ts';

/**
 * The form of stored documents and of the copies that a relay sends. Its head answers all that rooms ask of a
 * copy, without the library:
 *
 *     4 bytes   the letters of the format, such as "TABL"
 *     1 byte    major version: another one cannot be read here
 *     1 byte    minor version: a newer one only adds
 *     1 byte    flags: 1 light, 2 update, 4 packed
 *     …         the version, then the content to the end
 */
export interface Copy {
  form: Form;
  /** Without the history before some point: for who reads and comments. */
  light: boolean;
  /** Only what came since some version: it is merged into a document, never opened as one. */
  update: boolean;
  /** All that the sender knows, also where the content holds less. */
  version: Version;
  /** For the library; empty when there is nothing. */
  content: Uint8Array<ArrayBuffer>;
}

export interface Form {
  /** Four capital letters. */
  letters: string;
  major: number;
  minor: number;
}

const LIGHT = 1;
const UPDATE = 2;
const PACKED = 4;
const HEAD = 7;

export function writeCopy({ form, light, update, version, content }: Copy) {
  const flags = (light ? LIGHT : 0) | (update ? UPDATE : 0);
  const letters = Array.from(form.letters, (letter) => letter.charCodeAt(0));
  return joined([...letters, form.major, form.minor, flags], version, content);
}

/** What a room holds before anybody has written. */
export const emptyCopy = (form: Form) =>
  writeCopy({
    form,
    light: false,
    update: false,
    version: EMPTY_VERSION,
    content: new Uint8Array(),
  });

/** Nothing when the bytes are something else, such as a piece, or still packed. */
export function readCopy(bytes: Uint8Array): Copy | undefined {
  const head = readHead(bytes);
  if (!head || head.flags & PACKED) return undefined;
  const { form, flags, version } = head;
  const content = new Uint8Array(bytes.subarray(HEAD + version.length));
  return { form, light: !!(flags & LIGHT), update: !!(flags & UPDATE), version, content };
}

/** Whether a document of this format can be opened from these bytes. */
export function isCopyOf(form: Form, bytes: Uint8Array) {
  const head = readHead(bytes);
  return !!head && !(head.flags & UPDATE) && sameForm(head.form, form);
}

export const sameForm = (one: Form, other: Form) =>
  one.letters === other.letters && one.major === other.major;

export const copyVersion = (copy: Uint8Array): Version | null => readHead(copy)?.version ?? null;

export function copyHolds(copy: Uint8Array, version: Uint8Array) {
  const head = readHead(copy);
  return !!head && versionHolds(head.version, version);
}

export const copyIsLight = (copy: Uint8Array) => !!((readHead(copy)?.flags ?? 0) & LIGHT);

/** For storing and for slow roads: half the bytes of a text that is new, less gain once it has a history. */
export async function packCopy(copy: Uint8Array) {
  const head = readHead(copy);
  if (!head || head.flags & PACKED) return copy;
  const { start, rest } = partsOf(copy, head.version);
  start[HEAD - 1] = head.flags | PACKED;
  return joined(start, await through(rest, new CompressionStream('deflate-raw')));
}

/** As it was before it was packed. Rejects when the bytes are damaged. */
export async function unpackCopy(copy: Uint8Array) {
  const head = readHead(copy);
  if (!head || !(head.flags & PACKED)) return copy;
  const { start, rest } = partsOf(copy, head.version);
  start[HEAD - 1] = head.flags & ~PACKED;
  return joined(start, await through(rest, new DecompressionStream('deflate-raw')));
}

function readHead(bytes: Uint8Array) {
  const [a = 0, b = 0, c = 0, d = 0, major = 0, minor = 0, flags = 0] = bytes;
  const letters = String.fromCharCode(a, b, c, d);
  if (!/^[A-Z]{4}$/.test(letters) || flags > 7) return undefined;
  const version = versionIn(bytes.subarray(HEAD));
  if (!version) return undefined;
  return {
    form: { letters, major, minor },
    flags,
    version: new Uint8Array(bytes.subarray(HEAD, HEAD + version.length)),
  };
}

function partsOf(copy: Uint8Array, { length }: Version) {
  return {
    start: copy.slice(0, HEAD + length),
    rest: new Uint8Array(copy.subarray(HEAD + length)),
  };
}

async function through(
  bytes: Uint8Array<ArrayBuffer>,
  stream: CompressionStream | DecompressionStream,
) {
  return new Uint8Array(
    await new Response(new Blob([bytes]).stream().pipeThrough(stream)).arrayBuffer(),
  );
}

function joined(...parts: ArrayLike<number>[]) {
  const bytes = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}
