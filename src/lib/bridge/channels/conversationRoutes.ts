import { assistantRoutes } from './assistant.ts';
import { draftRoutes } from './drafts.ts';
import { listedThreadRoutes } from './listedThreads.ts';
import { threadAgentRoutes } from './threadAgents.ts';
import { threadFileRoutes } from './threadFiles.ts';
import { threadMemoryRoutes } from './threadMemory.ts';
import { threadMenuRoutes } from './threadMenu.ts';
import { threadRoutes } from './threads.ts';
import { threadStartRoutes } from './threadStart.ts';

/** Every channel of conversations. */
export const conversationRoutes = {
  ...threadRoutes,
  ...listedThreadRoutes,
  ...threadMemoryRoutes,
  ...threadMenuRoutes,
  ...threadStartRoutes,
  ...threadFileRoutes,
  ...threadAgentRoutes,
  ...draftRoutes,
  ...assistantRoutes,
};
