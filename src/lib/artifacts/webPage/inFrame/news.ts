import type { PAGE_FRAME_MESSAGES } from '#lib/bridge/wire/pageFrameKinds.ts';

/** What the outer page tells the web page of its files. */
export interface News {
  kind: typeof PAGE_FRAME_MESSAGES.filesChanged;
  /** Those that the page has in another form, by path. */
  texts: Record<string, string>;
  /** HTML files that are as the page has them. */
  known: Record<string, string>;
}

/** What the web page tells the outer page when another one takes its place. */
export interface PageLeft {
  kind: 'dovrane-frame-left';
  address: string;
  /** How far it was scrolled. */
  dx: number;
  dy: number;
}
