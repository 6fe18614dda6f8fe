import { goto } from '$app/navigation';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { planGoal } from '#lib/area/planGoal.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { deviceZone } from '#lib/core/dates/zones.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';
import { tasks } from '#lib/tasks/area.ts';
import type { Idea } from './channels.ts';
import { ideaTask } from './ideaTask.ts';

const RHYTHM_DAYS = 30;
const MOST_TITLE = 120;

/** Does what an idea proposes; rejects with what stood in the way. */
export async function applyIdea(idea: Idea, t: Translate): Promise<void> {
  const { invoke } = getBridge();
  switch (idea.kind) {
    case 'tonight':
    case 'cadence':
    case 'dormant':
    case 'projectDigest':
      await invoke('scheduler:create', ideaTask(idea, t));
      return;
    case 'mailWatch': {
      const { mailWatchTask } = await fetchFrom(tasks, () => import('#lib/tasks/mailWatchTask.ts'));
      await invoke('scheduler:create', mailWatchTask(idea.label, t, deviceZone()));
      return;
    }
    case 'checkpoint': {
      const { checkpointId } = await invoke('checkpoints:create', { deckId: idea.deckId });
      await invoke('checkpoints:setRhythm', { checkpointId, intervalDays: RHYTHM_DAYS });
      return;
    }
    case 'nudge':
      await invoke('campaigns:notifications', { campaignId: idea.campaignId, autoNudge: true });
      return;
    case 'goalPlan': {
      const { goalId, title, detail } = idea;
      await planGoal({ id: goalId, title, detail, deadline: null });
      return;
    }
    case 'studyDoc': {
      await invoke('ideas:dismiss', { key: idea.key });
      const title = cleanPresetText(idea.title, MOST_TITLE);
      const prompt = t('ideas.studyDocPrompt', { title });
      await goto(startHref(null, { prompt, attach: idea.artifactId }));
    }
  }
}
