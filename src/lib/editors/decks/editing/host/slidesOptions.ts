import type { AssetStore } from '#lib/collab/assetStore.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { KeptComments } from '../review/deckReview.ts';
import type { DeckChromeState } from './deckChromeState.ts';

/** What the editor of a deck is given. Members that may change are read again each time. */
export interface SlidesOptions {
  /** The artefact that holds the deck. */
  docId: string;
  readonly title: string;
  readonly locale: string;
  readonly canWrite: boolean;
  /** Its files; without it, those of the newest version. */
  transport?: AssetStore;
  /** With the account's id, where it is known. */
  identity?: { name: string; color: string; id?: string } | undefined;
  /** What is said about the deck. */
  comments?: KeptComments | undefined;
  /** Shows that beside the editor. */
  openComments?(): void;
  /** Something else stands beside the editor now, such as the comments. */
  readonly isBeside?: boolean;
  /** Makes room for a pane of the editor. */
  closeBeside?(): void;
  /** Draws the bar above the editor. */
  onChrome?(state: DeckChromeState): void;
  onReady?(editor: PresentationEditor): void;
  /** The deck could not be opened; the editor says why. */
  onOpenError?(): void;
  /** The slide to begin with, from 0. */
  slide?: number | undefined;
  /** The caller says itself that the deck is opening. */
  quiet?: boolean;
  /** Makes the slides beside the canvas links, out of the address of the page. */
  slideBeforeHref?(page: URL, slide: number): string;
}
