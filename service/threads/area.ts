import type { Area } from '../area/area.ts';
import { serveThread, threadChannels } from './conversation/threadChannels.ts';
import { threadTools } from './conversation/threadTools.ts';
import { keepDate } from './dates/keepDate.ts';
import { busyProjects } from './busyProjects.ts';
import { dateTools } from './dates/noteDate.ts';
import { draftChannels, draftedContents } from './drafts.ts';
import { deletedFileMigrations, keepDeletedForgotten } from './deletedFiles.ts';
import { fileChannels, serveFiles } from './files/fileChannels.ts';
import { fileTools } from './files/fileTools.ts';
import { fileWriteMigrations } from './files/fileWrites.ts';
import { tableTools } from './files/tableTools.ts';
import { leaveProject } from './leaveProject.ts';
import { listChannels, serveMenu } from './lists/listChannels.ts';
import { countThreadsByProject, threadListMigrations } from './lists/listedThreads.ts';
import { messageMigrations, sentContents } from './messages.ts';
import { threadClockMigrations } from './threadClock.ts';
import { fileMigrations, heldContents } from './threadFiles.ts';
import { threads } from './threads.ts';
import { unsentContents, unsentFileMigrations } from './unsentFiles.ts';

const tools = { ...threadTools, ...fileTools, ...tableTools };
export type ThreadTools = typeof tools & typeof dateTools;

/** Conversations: what is said in them, their files and drafts, and how people find them. */
export const threadsArea: Area = {
  migrations: [
    messageMigrations,
    threadClockMigrations,
    threadListMigrations,
    fileMigrations,
    fileWriteMigrations,
    deletedFileMigrations,
    unsentFileMigrations,
  ],
  channels: [...threadChannels, ...listChannels, ...draftChannels, ...fileChannels],
  routes(app, service) {
    serveThread(app, service);
    serveMenu(app, service);
    serveFiles(app, service);
  },
  tells: ['thread.message', 'thread.changed', 'thread.updated', 'thread.menu', 'thread.file'],
  tools,
  toolGroup: { name: 'files', does: 'find, move and delete them; clean tables, draw charts' },
  examples: [keepDate],
  keeps: (service) => [
    ...heldContents(service),
    ...sentContents(service),
    ...draftedContents(service),
    ...unsentContents(service),
  ],
  goesWith: { project: leaveProject },
  projectCounts: { threadCount: countThreadsByProject },
  ideas: busyProjects,
  open: (service) => ({
    tools: dateTools,
    toolGroup: {
      name: 'dates',
      does: 'note those of the project',
      joinsFor: (service, { place: { accountId, threadId } }) =>
        Boolean(threads.find(service, accountId, threadId)?.data.projectId),
    },
    stop: keepDeletedForgotten(service),
  }),
};
