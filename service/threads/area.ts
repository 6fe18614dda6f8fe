import type { Area } from '../area/area.ts';
import { serveThread, threadChannels } from './conversation/threadChannels.ts';
import { threadTools } from './conversation/threadTools.ts';
import { draftChannels } from './drafts.ts';
import { fileChannels, serveFiles } from './files/fileChannels.ts';
import { fileTools } from './files/fileTools.ts';
import { listChannels, serveMenu } from './lists/listChannels.ts';
import { countThreadsByProject, threadListMigrations } from './lists/listedThreads.ts';
import { messageMigrations } from './messages.ts';
import { threadClockMigrations } from './threadClock.ts';
import { fileMigrations, heldContents } from './threadFiles.ts';

const tools = { ...threadTools, ...fileTools };
export type ThreadTools = typeof tools;

/** Conversations: what is said in them, their files and drafts, and how people find them. */
export const threadsArea: Area = {
  migrations: [messageMigrations, threadClockMigrations, threadListMigrations, fileMigrations],
  channels: [...threadChannels, ...listChannels, ...draftChannels, ...fileChannels],
  routes(app, service) {
    serveThread(app, service);
    serveMenu(app, service);
    serveFiles(app, service);
  },
  tells: ['thread.message', 'thread.changed', 'thread.updated', 'thread.menu'],
  tools,
  keeps: heldContents,
  projectCounts: { threadCount: countThreadsByProject },
};
