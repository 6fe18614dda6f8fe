import { browserRoutes } from './browser.ts';
import { proposedRoutes } from './proposed.ts';
import { agentRoutes, runHistoryRoutes } from './runs.ts';
import { sayRoutes } from './says.ts';

/** Every channel of agents at work, and of what they told. */
export const runRoutes = {
  ...agentRoutes,
  ...runHistoryRoutes,
  ...browserRoutes,
  ...sayRoutes,
  ...proposedRoutes,
};
