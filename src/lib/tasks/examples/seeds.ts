import type { Translate } from '#lib/core/texts/dictionary.ts';
import { newDraft, shapeOfTask, type RoutineDraft } from '../draft.ts';
import { exampleTasks, type ExampleTask } from '../exampleTasks.ts';
import type { TaskProject } from '../loadSchedulerLayout.ts';
import { mailboxName, mailWatchWords } from '../mailWatchTask.ts';

/** An example, as the person reads it. */
export interface ExampleSeed extends Pick<ExampleTask, 'key' | 'rhythm' | 'icon'> {
  label: string;
  draft: RoutineDraft;
  watch: boolean;
  /** It is about a project of theirs. */
  mine: boolean;
}

/** Those about a project or a mailbox need one. */
export const exampleSeeds = (
  t: Translate,
  project: TaskProject | undefined,
  mailbox: string | undefined,
): ExampleSeed[] =>
  exampleTasks
    .filter(({ hasProject }) => !hasProject || project)
    .filter(({ hasMailbox }) => !hasMailbox || mailbox !== undefined)
    .map(({ key, rhythm, icon, cron, kind, hasProject = false }) => {
      const named = { project: project?.name ?? '', mailbox: mailboxName(mailbox ?? '') };
      const { name: label, objective } =
        key === 'mailWatch' ? mailWatchWords(named.mailbox, t) : wordsOf(key, named, t);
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

const wordsOf = (
  key: Exclude<ExampleTask['key'], 'mailWatch'>,
  named: { project: string; mailbox: string },
  t: Translate,
) => ({
  name: t(`exampleTask.${key}.name`, named),
  objective: t(`exampleTask.${key}.objective`, named),
});
