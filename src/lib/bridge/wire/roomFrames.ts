import * as v from 'valibot';

/** Where people suggest changes of an artefact that they may not write. Tickets for its own room open this one too. */
export const suggestionsRoomOf = (artifactId: string): string => `${artifactId}.suggestions`;

/**
 * What a page and the relay of a room say to each other: one byte for the kind, a number where the kind has
 * one, and bytes that only the engines read.
 */
export const FROM_PAGE = {
  /** Names the page in 16 bytes, with the number of the last piece that it has heard; 0 for none. */
  join: 1,
  /** Changes, under a number that the page counts. */
  piece: 2,
  presence: 3,
  /** Everything up to this piece has arrived. */
  heard: 4,
} as const;

export const FROM_RELAY = {
  /** The document, or all of it that the page has missed; the number of the last piece in it. */
  copy: 17,
  piece: 18,
  presence: 19,
  /** What the page sent is on disk, up to the number that it counted. */
  stored: 20,
  /** Nothing has happened, and the relay is there. */
  beat: 21,
  /** Who sits behind a number, told before anything that is shown of them. */
  person: 22,
} as const;

type FrameKind =
  (typeof FROM_PAGE)[keyof typeof FROM_PAGE] | (typeof FROM_RELAY)[keyof typeof FROM_RELAY];

export interface RoomFrame {
  kind: number;
  number: number;
  bytes: Uint8Array<ArrayBuffer>;
}

const HEAD = 5;

export function writeFrame(
  kind: FrameKind,
  number = 0,
  bytes: Uint8Array = new Uint8Array(),
): Uint8Array<ArrayBuffer> {
  const frame = new Uint8Array(HEAD + bytes.length);
  frame[0] = kind;
  new DataView(frame.buffer).setUint32(1, number);
  frame.set(bytes, HEAD);
  return frame;
}

/** Undefined for what is no frame. */
export function readFrame(data: ArrayBuffer): RoomFrame | undefined {
  if (data.byteLength < HEAD) return undefined;
  const view = new DataView(data);
  return { kind: view.getUint8(0), number: view.getUint32(1), bytes: new Uint8Array(data, HEAD) };
}

const seated = v.object({
  /** The number under which they show where they are. */
  peer: v.pipe(
    v.string(),
    v.digits(),
    v.transform((digits) => BigInt(digits)),
  ),
  name: v.string(),
  color: v.string(),
  /** Of their account; agents have none. */
  id: v.optional(v.string()),
  kind: v.optional(v.literal('agent')),
});
type Seated = v.InferOutput<typeof seated>;

/** Who is in a room, as the relay knows them. Nobody says that of themselves. */
export type SeatedPerson = Omit<Seated, 'peer'>;

export function writePerson(peer: bigint, person: SeatedPerson): Uint8Array {
  return new TextEncoder().encode(JSON.stringify({ ...person, peer: String(peer) }));
}

export function readPerson(bytes: Uint8Array): Seated {
  return v.parse(v.pipe(v.string(), v.parseJson(), seated), new TextDecoder().decode(bytes));
}

/** More than anybody needs to say where they are. */
export const LARGEST_PRESENCE = 16 * 1024;

/** Browsers can send no header with a socket: the ticket goes as a second protocol beside this one. */
export const ROOM_PROTOCOL = 'dovrane.room';

/** The relay says something at least this often. */
export const BEAT_MS = 15_000;
