import type { Area } from '../area/area.ts';
import { agentChannels, mountRuns } from './agentChannels.ts';
import { openAgents, type Agents } from './agents.ts';
import { browserChannels, mountFrames } from './browser/runBrowser.ts';
import { agentCaller } from './callAgent.ts';
import { forgetRuns } from './forgetRuns.ts';
import { helperChannels } from './helperChannels.ts';
import { historyChannels } from './historyChannels.ts';
import { proposedChannels } from './proposedChannels.ts';
import { runNotices } from './runNotice.ts';
import { runMigrations } from './runs.ts';
import { sayChannels } from './says.ts';
import { scenarios } from './scenarios/all.ts';
import { skills } from './skills/all.ts';
import { openTasks, type Tasks } from './tasks.ts';
import { judgeByModel } from './thinking/judgeByModel.ts';
import { threadStartChannels } from './threadStart.ts';
import { helperTool } from './tools/agent.ts';
import { tools } from './tools/all.ts';
import { shellTool } from './tools/shell.ts';

/** The tools that need what the area opens. */
const openTools = (agents: Agents, tasks: Tasks) => ({
  agent: helperTool(agents),
  bash: shellTool(tasks),
});

export type RunTools = typeof tools & ReturnType<typeof openTools>;

/** Runs, the agents that work on them, and what they tell. */
export const runsArea: Area = {
  migrations: [runMigrations],
  channels: [...sayChannels, ...historyChannels, ...proposedChannels],
  routes: mountFrames,
  tells: ['thread.run', 'thread.agent'],
  tools,
  skills,
  examples: scenarios,
  judgesCall: judgeByModel,
  notices: runNotices,
  open(service) {
    const agents = openAgents(service);
    const tasks = openTasks(service);
    return {
      tools: openTools(agents, tasks),
      toolGroup: { name: 'helpers', does: 'share out a large task' },
      callAgent: agentCaller(service, agents),
      channels: [
        ...agentChannels(agents),
        ...threadStartChannels(agents),
        ...browserChannels(agents),
        ...helperChannels(agents),
      ],
      routes: (app) => mountRuns(app, service, agents),
      goesWith: {
        thread: (_, accountId, threadId) => forgetRuns(service, agents, accountId, threadId),
      },
      async stop() {
        await Promise.all([tasks.rest(), agents.rest()]);
      },
    };
  },
};
