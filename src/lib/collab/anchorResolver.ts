import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where something stands now, or that it is gone. */
export type AnchorPlace = { rect: Box; visible: boolean } | { orphan: true };

/** What a surface with comments knows about the places that they are about. */
export interface AnchorResolver {
  resolve(anchor: CommentAnchor): AnchorPlace;
  /** Brings it into view, and chooses it. */
  reveal(anchor: CommentAnchor): void;
  /** The words to show for an anchor that carries none. */
  quoteOf?(anchor: CommentAnchor): string | undefined;
  /** Such as the heading above a passage. */
  whereOf?(anchor: CommentAnchor): string | undefined;
  /** What has become of it since that date. */
  sinceOf?(anchor: CommentAnchor, date: string): string | undefined;
  /** What the person has chosen. */
  fromSelection?(): CommentAnchor | null | undefined;
  /** Whoever opens the comments at this moment wants to write one: they have just chosen what it is about. */
  startsComment?(): boolean;
  /** In place of the usual words, which speak of passages of a text. */
  words?(): { goto: string; orphan: string; hint: string };
  /** What an anchor is about, in a few words; null is the whole. */
  describe?(anchor: CommentAnchor | null): string | undefined;
  /** Lets the person draw an area to comment on. */
  region?: {
    pick(): void;
    /** Lets go of the held area, or stops picking. */
    clear(): void;
    picking(): boolean;
    held(): boolean;
  };
}

/** For places where nothing can be shown: everything is there, and nowhere in sight. */
export const noPlaces: AnchorResolver = {
  resolve: () => ({ rect: { x: 0, y: 0, width: 0, height: 0 }, visible: false }),
  reveal: () => {},
};

export function isOrphan(anchors: AnchorResolver, anchor: CommentAnchor): boolean {
  return 'orphan' in anchors.resolve(anchor);
}
