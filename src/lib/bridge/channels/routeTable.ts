import { assistantRoutes } from './assistant.ts';
import { browserRoutes } from './browser.ts';
import { draftRoutes } from './drafts.ts';
import { listedThreadRoutes } from './listedThreads.ts';
import { notificationRoutes, pushRoutes } from './notifications.ts';
import { projectRoutes } from './projects.ts';
import { agentRoutes, runHistoryRoutes } from './runs.ts';
import { sayRoutes } from './says.ts';
import { secretRoutes } from './secrets.ts';
import { settingsRoutes } from './settings.ts';
import { threadFileRoutes } from './threadFiles.ts';
import { threadMemoryRoutes } from './threadMemory.ts';
import { threadMenuRoutes } from './threadMenu.ts';
import { threadRoutes } from './threads.ts';
import { threadStartRoutes } from './threadStart.ts';
import { verticalsRoutes } from './verticals.ts';

/** Every channel that a request to the service answers. */
export const routeTable = {
  ...projectRoutes,
  ...threadRoutes,
  ...listedThreadRoutes,
  ...threadMemoryRoutes,
  ...threadMenuRoutes,
  ...threadStartRoutes,
  ...threadFileRoutes,
  ...draftRoutes,
  ...agentRoutes,
  ...browserRoutes,
  ...sayRoutes,
  ...assistantRoutes,
  ...runHistoryRoutes,
  ...secretRoutes,
  ...settingsRoutes,
  ...notificationRoutes,
  ...pushRoutes,
  ...verticalsRoutes,
};

export type RouteTable = typeof routeTable;
