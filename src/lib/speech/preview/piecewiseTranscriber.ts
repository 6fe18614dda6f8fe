import { RECORDER_SLICE_MS, type MediaRecording } from '../recording/recordPiece.ts';

/** The level from which on somebody is taken to speak. */
const HEARD_LEVEL = 0.08;

interface Ports {
  record(): MediaRecording;
  now(): number;
  /** How long a piece is. */
  pieceMs: number;
  /** Has a recording written down; null when no answer came. */
  send(recording: Blob): Promise<string | null>;
  show(text: string): void;
}

interface Piece {
  recording: MediaRecording;
  openedAt: number;
  heardAt: number | null;
  sentAt: number | null;
  said: string;
  /** Once it is closed: all of it. */
  whole?: Promise<Blob>;
}

/** Shows what somebody says while they speak, by having short pieces written down again and again. */
export class PiecewiseTranscriber {
  readonly #ports: Ports;
  #open: Piece;
  /** What is closed, and not written down for good. */
  #queue: Piece[] = [];
  #committed = '';
  #isStopped = false;
  #isSending = false;

  constructor(ports: Ports) {
    this.#ports = ports;
    this.#open = this.#openPiece();
  }

  /** Called over and over with the present level. */
  hear(level: number): void {
    if (this.#isStopped) return;
    const now = this.#ports.now();
    if (level >= HEARD_LEVEL) this.#open.heardAt = now;
    if (now - this.#open.openedAt < this.#ports.pieceMs) return;
    const closed = this.#open;
    // The next one begins first, for nothing to be lost between them.
    this.#open = this.#openPiece();
    closed.whole = closed.recording.close();
    this.#queue.push(closed);
  }

  /** Sends what is next, unless something is on its way. */
  async turn(): Promise<void> {
    if (this.#isStopped || this.#isSending) return;
    this.#isSending = true;
    try {
      this.#queue = this.#queue.filter(({ heardAt }) => heardAt !== null);
      const [closed] = this.#queue;
      if (closed?.whole) await this.#commit(closed, await closed.whole);
      else if (hasNews(this.#open)) await this.#preview(this.#open);
    } finally {
      this.#isSending = false;
    }
  }

  stop(): void {
    this.#isStopped = true;
    this.#open.recording.drop();
  }

  #openPiece(): Piece {
    const { record, now } = this.#ports;
    return { recording: record(), openedAt: now(), heardAt: null, sentAt: null, said: '' };
  }

  async #commit(piece: Piece, whole: Blob): Promise<void> {
    const text = (await this.#send(piece, whole)) ?? piece.said;
    this.#committed = joined([this.#committed, text]);
    this.#queue.shift();
    this.#show();
  }

  async #preview(piece: Piece): Promise<void> {
    const text = await this.#send(piece, piece.recording.read());
    if (!text) return;
    piece.said = text;
    this.#show();
  }

  async #send(piece: Piece, recording: Blob): Promise<string | null> {
    if (recording.size === 0) return null;
    piece.sentAt = this.#ports.now();
    return this.#ports.send(recording);
  }

  #show(): void {
    if (this.#isStopped) return;
    const pieces = [...this.#queue, this.#open];
    this.#ports.show(joined([this.#committed, ...pieces.map(({ said }) => said)]));
  }
}

/** Something was said since it was last sent. */
function hasNews({ heardAt, sentAt }: Piece): boolean {
  if (heardAt === null) return false;
  return sentAt === null || heardAt > sentAt - RECORDER_SLICE_MS;
}

const joined = (texts: readonly string[]) =>
  texts
    .map((text) => text.trim())
    .filter((text) => text !== '')
    .join(' ');
