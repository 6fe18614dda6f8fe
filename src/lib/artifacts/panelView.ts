import type { Component, Snippet } from 'svelte';
import type { Writable } from 'svelte/store';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import type { StageControls } from '#lib/files/stageControls.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import type { ArtifactRecord } from './records.ts';
import type { ReviewModel } from './stage.ts';
import type { StageAbilities } from './viewerChrome.ts';

/** A view that holds what is said about its artefact, and knows where that stands. */
export interface OfferedReview {
  /** The view follows them. */
  comments: { store: CommentsStore; focus: Writable<string | null> };
  anchors?: AnchorResolver | undefined;
  review?: ReviewModel | undefined;
}

export interface PanelViewProps {
  artifact: ArtifactRecord;
  /** The path of its main file; empty when it has none. */
  file: string;
  /** The version that is shown, when it is not the newest. */
  version: number | null;
  /** How far an agent is that writes it; null while nobody does. */
  writing?: ArtifactWriting | null;
  /** The pages that the agent has written, for as long as the view itself has nothing to show. */
  written?: Snippet | undefined;
  onControls(controls: StageControls | null): void;
  /** What an editor tells of itself, as it does on a page of its own. */
  onChrome?(told: StageAbilities | null): void;
  /** What the panes beside the artefact show of it; null when the view goes. */
  onReview?(offered: OfferedReview | null): void;
  /** With unsaved changes, news of others wait. */
  onDirty(dirty: boolean): void;
  /** Puts a picture into the message that is being written beside it. */
  onAttachImage?: ((picture: File) => void) | undefined;
}

/** How a kind of artefact is shown beside a conversation. */
export interface PanelView {
  View: Component<PanelViewProps>;
  /** Saves the main file with what only the view knows; false when that says nothing more than the file. */
  save?(artifact: ArtifactRecord, file: string): Promise<boolean>;
}
