import type { Act } from '@dovrane/ui/acts/act.ts';
import type { Component } from 'svelte';
import type { Writable } from 'svelte/store';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import type { RoomGrant } from '#lib/collab/ticketBroker.ts';
import type { ReviewPane } from './editorKinds.ts';
import type { ManifestFile } from './records.ts';

/** What a stage gets to know and to do: it reads and writes its artefact through this alone. */
export interface StageHost {
  readonly artifactId: string;
  /** As `EDITOR_KINDS` names it. */
  readonly format: string;
  readonly title: string;
  readonly transport: AssetStore;
  /** Null when the service lets nobody in. */
  roomTicket(): Promise<(RoomGrant & { ticket: string }) | null>;
  /** With the id "self" when nobody is known. */
  readonly identity: { id: string; name: string; color: string };
  readonly canWrite: boolean;
  /** May suggest what others could write. */
  readonly canSuggest?: boolean;
  /** May say something about it, and nothing more. */
  readonly onlyComments?: boolean;
  /** An older one, which is only read. */
  readonly version?: number | null;
  /** How many there are. */
  readonly headVersion?: number;
  readonly locale: string;
  readonly comments: CommentsStore;
  /** The thread of comments that pane, pins and editor point at. */
  readonly commentFocus?: Writable<string | null>;
  /** What stands beside the stage. */
  marginPane?(): ReviewPane | null;
  openMargin?(pane: ReviewPane | null): void;
  /** Asks its owner who else may see it. */
  share?(): void;
  /** Tells what the frame is to show; the last report counts. */
  onChrome(chrome: StageChrome): void;
}

/** An editor or viewer of one or several formats. */
export interface ArtifactStage<Session = unknown> {
  open(host: StageHost, files: readonly ManifestFile[]): Promise<Session>;
  Stage: Component<{ host: StageHost; session: Session }>;
  Toolbar?: Component<{ host: StageHost; session: Session }>;
}

export interface StagePeer {
  id: string;
  name: string;
  color: string;
  /** Where they are. */
  detail?: string | undefined;
  onSelect?: (() => void) | undefined;
}

/** What every stage tells. */
export interface ViewerChrome {
  title: string;
  readOnly: boolean;
  /** A few words beside the title. */
  middle?: string | undefined;
  self?: { id: 'self'; name: string; color: string } | undefined;
  peers: readonly StagePeer[];
  acts: readonly Act[];
  primary?: Act | null | undefined;
  /** Renames the artefact, where it can be. */
  onTitleChange?(title: string): void;
  /** Left out where nobody writes. */
  saveStatus?: { state: SaveState; missed?: number; retry?: () => void } | null;
  anchors: AnchorResolver;
  /** Places of the artefact that could not be read. */
  unreadable: readonly string[];
}

/** As `createPendingWriter` has it, and what cannot be written at all. */
export type SaveState =
  'saved' | 'unsaved' | 'saving' | 'retrying' | 'error' | 'refused' | 'readonly';

/** What those add in which one can write. */
export interface EditorChrome extends ViewerChrome {
  saveStatus: NonNullable<ViewerChrome['saveStatus']> | null;
  connection: 'live' | 'connecting' | 'offline' | 'solo';
  canUndo: boolean;
  canRedo: boolean;
  onUndo(): void;
  onRedo(): void;
  /** A ribbon of its own has both, where the bar is too narrow for them. */
  stepsInRibbon?: boolean | undefined;
  onTitleChange(title: string): void;
  review?: ReviewModel | null;
}

export type StageChrome = ViewerChrome | EditorChrome;

/** A change that somebody has proposed. */
export interface PendingRevision {
  id: string;
  tone: 'insert' | 'delete';
  kindLabel: string;
  author: { name: string; id?: string; kind?: 'agent' };
  text?: string;
  locator?: { label: string; title?: string; navigable: boolean };
  /** This person has proposed it, and can take it back without the right to write. */
  isOwn?: boolean;
}

export interface ReviewModel {
  tracking: boolean;
  setTracking(on: boolean): void;
  revisions(): readonly PendingRevision[];
  resolve(id: string, accept: boolean): void;
  resolveAll(accept: boolean): void;
  goto(id: string): void;
  /** Answers how to stop listening. */
  subscribe(listener: () => void): () => void;
}
