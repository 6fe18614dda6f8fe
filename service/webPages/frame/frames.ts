import { createHash, randomBytes } from 'node:crypto';
import type { Service } from '../../common/service.ts';
import type { ShareLink } from '../../sharing/links.ts';

/** A web page in the frame of a page of ours. It has no origin, so its token is its right to read. */
export interface Frame {
  /** Who looks at it, with the hash of the session that it ends with; or the link by which it was found. */
  viewer: { accountId: string; session: string } | { link: ShareLink };
  artifactId: string;
  /** Of an older version of the page; undefined for what it is now. */
  version: number | undefined;
  /** What nobody has stored yet, by path: it lies over the stored files. */
  unsaved: Map<string, string>;
  /** The digest of each file as the frame has got it; "" for one that was missing. */
  seen: Map<string, string>;
  /** The HTML files as they were sent, for the frame to compare news with. */
  sources: Map<string, string>;
}

export interface Frames {
  open(frame: Pick<Frame, 'viewer' | 'artifactId' | 'version'>): string;
  find(token: string): Frame | undefined;
}

/** The frame that was used least goes first; whoever still looks at it loads it anew. */
const MOST = 200;

export function openFrames({ accounts }: Service): Frames {
  const frames = new Map<string, Frame>();
  accounts.onSignOut((session) => {
    for (const [token, { viewer }] of frames) {
      if ('session' in viewer && viewer.session === session) frames.delete(token);
    }
  });
  return {
    open(frame) {
      const token = randomBytes(24).toString('base64url');
      frames.set(token, { ...frame, unsaved: new Map(), seen: new Map(), sources: new Map() });
      const [oldest] = frames.keys();
      if (frames.size > MOST && oldest !== undefined) frames.delete(oldest);
      return token;
    },
    find(token) {
      const frame = frames.get(token);
      if (!frame) return undefined;
      frames.delete(token);
      frames.set(token, frame);
      return frame;
    },
  };
}

export const digestOf = (text: string) => createHash('sha256').update(text).digest('hex');
