import type { Area } from '../area/area.ts';
import { agentChannels, mountRuns } from './agentChannels.ts';
import { openAgents } from './agents.ts';
import { browserChannels, mountFrames } from './browser/runBrowser.ts';
import { forgetRuns } from './forgetRuns.ts';
import { historyChannels } from './historyChannels.ts';
import { runNotices } from './runNotice.ts';
import { runMigrations } from './runs.ts';
import { sayChannels } from './says.ts';
import { scenarios } from './scenarios/all.ts';
import { threadStartChannels } from './threadStart.ts';
import { tools } from './tools/all.ts';

export type RunTools = typeof tools;

/** Runs, the agents that work on them, and what they tell. */
export const runsArea: Area = {
  migrations: [runMigrations],
  channels: [...sayChannels, ...historyChannels],
  routes: mountFrames,
  tells: ['thread.run'],
  tools,
  examples: scenarios,
  notices: runNotices,
  open(service) {
    const agents = openAgents(service);
    return {
      channels: [
        ...agentChannels(agents),
        ...threadStartChannels(agents),
        ...browserChannels(agents),
      ],
      routes: (app) => mountRuns(app, service, agents),
      goesWith: {
        thread: (_, accountId, threadId) => forgetRuns(service, agents, accountId, threadId),
      },
      stop: () => agents.rest(),
    };
  },
};
