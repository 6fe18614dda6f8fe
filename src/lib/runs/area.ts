import type { Area } from '#lib/area/area.ts';
import type { runRoutes } from '#lib/bridge/channels/runRoutes.ts';
import { runAddress } from '#lib/core/routes/runs.ts';
import { threadIdOf } from '#lib/core/routes/threads.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { runEvents } from './events.ts';
import type french from './texts/fr.ts';

export interface Runs {
  texts: typeof french;
  channels: typeof runRoutes;
  events: typeof runEvents;
  things: { agent: unknown };
}

/** What agents do, tell and ask, as a conversation shows it. */
export const runs: Area<Runs> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  channels: {
    classes: {
      'agent:attach': 'api',
      'agent:bringBack': 'api',
      'agent:kill': 'api',
      'agent:list': 'api',
      'agent:proposed': 'api',
      'agent:resolve': 'api',
      'agent:say': 'api',
      'agent:start': 'api',
      'agent:stop': 'api',
      'agent:unsay': 'api',
      'browser:input': 'api',
      'llm:probe': 'api',
      'llm:slots': 'api',
      'thread:events': 'api',
      'thread:run-events': 'api',
      'thread:runs': 'api',
    },
    sharedRows: async () => (await import('#lib/bridge/channels/runRoutes.ts')).runRoutes,
  },
  events: runEvents,
  readsAhead: async () => (url) => {
    // The page of the conversation asks again for what fails here.
    if (threadIdOf(url)) bringTexts(runs.texts).catch(() => {});
  },
  viewers: [
    { key: 'shell', view: () => import('./kinds/shell/ShellViewer.svelte') },
    { key: 'editDiff', view: () => import('./kinds/file/EditDiffViewer.svelte') },
  ],
  things: {
    agent: {
      // What it does is shown beside the conversation.
      href: (runId) => runAddress(location, runId),
      absent: ['errorPage.agentMissingTitle', 'errorPage.agentMissingBody', 'thread'],
    },
  },
};
