import { outcomeOf, type Outcome, type StartReading } from '#lib/area/atStart.ts';
import type { Project } from '#lib/bridge/channels/projects.ts';
import { projects, type ProjectRows } from '#lib/threads/projectsAndThreads.svelte.ts';

export const projectsAtStart: StartReading<Outcome<Project[]>, ProjectRows> = {
  slot: projects,
  read: (bridge) => outcomeOf(bridge.invoke('project:list', {})),
  held: (list) =>
    'value' in list ? { rows: list.value, error: null } : { rows: [], error: list.error },
};
