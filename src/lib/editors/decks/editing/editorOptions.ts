import type { PlaceWords } from './canvas/withPlaceWords.ts';
import type { PeerWords } from './together/nameOfPeer.ts';

/** What whoever shows the editor hands in, and is told. */
export interface EditorOptions {
  /** Pixels of the page, for as long as the canvas has no room that can be measured. */
  baseWidth?: number;
  /** The person may look, choose and copy. */
  readOnly?: boolean;
  /** To whom is ascribed what is tracked and written here. */
  author?: { name: string; id?: string | undefined } | undefined;
  /** For those who are here too. */
  peerWords?: () => PeerWords;
  /** What stands in an empty place of a slide until somebody writes there. */
  placeWords?: () => PlaceWords;
  /** What new shapes are called, by their kind or form. As what people write, it is in their language. */
  shapeNames?: (kind: string) => string | undefined;
  /** The deck has changed. */
  onChange?: () => void;
  /** The caret, what is chosen, or the slide in sight has changed; also what others have done to the deck. */
  onSelectionChange?: () => void;
  /** Somebody opens a question, or something else that people work with, by its id. */
  onBlock?: (id: string) => void;
  /** Somebody wants to try what the slide asks. */
  onPreview?: () => void;
  /** A film or a sound is to be played. */
  onMedia?: (media: PlayedMedia) => void;
  /** Where a picture or a film lies that is a file of its own. */
  resolveMedia?: ResolveMedia;
  /** Keeps a file outside the deck. Without it, files come into the deck. */
  uploadMedia?: UploadMedia;
  /** The artefact of the deck: what is copied here is fetched from there, as far as it lies outside the deck. */
  home?: string;
  /** Where such a file lies for whoever pastes. */
  mediaOf?: (home: string, name: string) => string | null;
  /** More was copied than other decks can take: they get the words. */
  onWordsOnly?: (max: number) => void;
  /** Something that was copied in another deck could not be fetched, so nothing was pasted. */
  onPasteFailed?: () => void;
  onImageRefused?: () => void;
  onMediaRefused?: (refusal: MediaRefusal) => void;
  onMediaEmbedded?: () => void;
}

export type MediaKind = 'audio' | 'video';

export interface PlayedMedia {
  file: string;
  kind: MediaKind;
  /** Empty when it lies at an address. */
  bytes: Uint8Array;
  url?: string;
}

export type ResolveMedia = (
  name: string,
) => string | null | undefined | Promise<string | null | undefined>;

/** Answers the name under which the deck finds the file again, such as "current/media/<digest>.png". */
export type UploadMedia = (
  file: File,
  kind: 'image' | MediaKind,
) => Promise<{ ok: true; name: string } | { ok: false }>;

export type MediaRefusal = { reason: 'tooLarge'; max: number } | { reason: 'upload' };
