import { agenda } from '#lib/agenda/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { tasks } from '#lib/tasks/area.ts';
import { loadSchedulerLayout } from '#lib/tasks/loadSchedulerLayout.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = async (event) => {
  const [data] = await Promise.all([
    loadSchedulerLayout(event),
    bringTexts(tasks.texts, agenda.texts),
  ]);
  return data;
};
