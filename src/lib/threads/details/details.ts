import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import type { ThreadAgents, ThreadTasks } from '#lib/bridge/channels/threadAgents.ts';
import type { ThreadFile } from '#lib/bridge/channels/threadFiles.ts';
import type { SettledLoad } from '#lib/loading/settledLoad.ts';

export interface ListedFiles {
  files: readonly ThreadFile[];
  /** How many there are, of those that the person looks for. */
  total: number;
}

export interface ListedArtifacts {
  /** Made in the conversation. */
  artifacts: readonly ArtifactRecord[];
  brought: readonly ArtifactRecord[];
  /** How many were made there. */
  total: number;
}

/** What was read of a conversation's work and works; null for what was not. */
export interface ReadDetails {
  tasks: SettledLoad<ThreadTasks> | null;
  agents: SettledLoad<ThreadAgents> | null;
  files: SettledLoad<ListedFiles> | null;
  artifacts: SettledLoad<ListedArtifacts> | null;
}

/** More files are shown when somebody asks for them. */
export const FILES_A_PAGE = 50;
