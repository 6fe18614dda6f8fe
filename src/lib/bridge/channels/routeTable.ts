import { notificationRoutes, pushRoutes } from './notifications.ts';
import { projectRoutes } from './projects.ts';
import { agentRoutes, runHistoryRoutes } from './runs.ts';
import { settingsRoutes } from './settings.ts';
import { threadRoutes } from './threads.ts';
import { verticalsRoutes } from './verticals.ts';

/** Every channel that a request to the service answers. */
export const routeTable = {
  ...projectRoutes,
  ...threadRoutes,
  ...agentRoutes,
  ...runHistoryRoutes,
  ...settingsRoutes,
  ...notificationRoutes,
  ...pushRoutes,
  ...verticalsRoutes,
};

export type RouteTable = typeof routeTable;
