import type { Translate } from '#lib/core/texts/dictionary.ts';
import { newDraft, shapeOfTask, type RoutineDraft } from '../draft.ts';
import { exampleTasks, type ExampleTask } from '../exampleTasks.ts';
import type { TaskProject } from '../loadSchedulerLayout.ts';

/** An example, as the person reads it. */
export interface ExampleSeed extends Pick<ExampleTask, 'key' | 'rhythm' | 'icon'> {
  label: string;
  draft: RoutineDraft;
  watch: boolean;
  /** It is about a project of theirs. */
  mine: boolean;
}

/** Those about a project need one. */
export const exampleSeeds = (t: Translate, project: TaskProject | undefined): ExampleSeed[] =>
  exampleTasks
    .filter(({ hasProject }) => !hasProject || project)
    .map(({ key, rhythm, icon, cron, kind, hasProject = false }) => {
      const named = { project: project?.name ?? '' };
      const label = t(`exampleTask.${key}.name`, named);
      const objective = t(`exampleTask.${key}.objective`, named);
      const watch = kind === 'watch';
      const draft: RoutineDraft = {
        ...newDraft(),
        ...shapeOfTask({ cronExpression: cron }),
        name: label,
        objective,
        example: { key, objective },
        projectId: hasProject ? (project?.id ?? null) : null,
        watch,
      };
      return { key, rhythm, icon, label, draft, watch, mine: hasProject };
    });
