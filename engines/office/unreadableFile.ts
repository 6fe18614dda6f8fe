export type WhyUnreadable =
  /** Neither a zip file nor anything that office programs write. */
  | 'not-a-zip'
  /** Protected by a password, or of the formats before 2007: both begin alike. */
  | 'encrypted-or-old'
  /** The zip file says one thing and holds another. */
  | 'damaged'
  | 'too-large'
  | 'bad-xml'
  /** The parts are there, but do not make a document. */
  | 'incomplete';

/** Thrown by everything that reads office files. */
export class UnreadableFile extends Error {
  override name = 'UnreadableFile';
  readonly reason: WhyUnreadable;

  constructor(reason: WhyUnreadable, detail = '') {
    super(detail ? `${reason}: ${detail}` : reason);
    this.reason = reason;
  }
}
