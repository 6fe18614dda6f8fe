import type { Area } from '../area/area.ts';
import { memoryChannels } from './channels.ts';
import { eraseProject } from './erasing.ts';
import { memoryExamples } from './examples.ts';
import { memoryMigrations } from './storage.ts';
import { memoryTools } from './tools.ts';
import { openTransfer } from './transfer/serveTransfer.ts';

export type { MemoryTools } from './tools.ts';

/** What agents remember of a person. */
export const memoryArea: Area = {
  migrations: [memoryMigrations],
  channels: memoryChannels,
  tells: ['memory.changed'],
  tools: memoryTools,
  toolGroup: { name: 'memories', does: 'forget what is no longer true' },
  examples: memoryExamples,
  goesWith: { project: eraseProject },
  open: openTransfer,
};
