import { createContext } from 'svelte';
import type { CadencePhrases } from '#lib/core/cron/cronRules.ts';
import type { RoutineDraft } from './draft.ts';
import type { ExampleSeed } from './examples/seeds.ts';
import type { ScheduledTask } from './records.ts';

/** Writes a time by the clocks of a zone, or else of the device. */
export type RunStamp = (at: number | string | null | undefined, zone?: string) => string;

/** What the frame around the pages of tasks does for them. */
export interface SchedulerView {
  readonly words: CadencePhrases;
  readonly seeds: readonly ExampleSeed[];
  /** Of the device. */
  readonly zone: string;
  readonly stamp: RunStamp;
  /** Opens the editor on a copy, or on a new task. */
  openDraft(draft?: RoutineDraft): void;
  edit(task: ScheduledTask): void;
  onDeleted(taskId: string): void;
}

export const [getSchedulerView, setSchedulerView] = createContext<SchedulerView>();
