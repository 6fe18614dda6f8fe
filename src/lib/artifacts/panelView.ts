import type { Component } from 'svelte';
import type { StageControls } from '#lib/files/stageControls.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import type { ArtifactRecord } from './records.ts';

export interface PanelViewProps {
  artifact: ArtifactRecord;
  /** The path of its main file; empty when it has none. */
  file: string;
  /** The version that is shown, when it is not the newest. */
  version: number | null;
  /** How far an agent is that writes it; null while nobody does. */
  writing?: ArtifactWriting | null;
  onControls(controls: StageControls | null): void;
  /** With unsaved changes, news of others wait. */
  onDirty(dirty: boolean): void;
}

/** How a kind of artefact is shown beside a conversation. */
export interface PanelView {
  View: Component<PanelViewProps>;
  /** Saves the main file with what only the view knows; false when that says nothing more than the file. */
  save?(artifact: ArtifactRecord, file: string): Promise<boolean>;
}
