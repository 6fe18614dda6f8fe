import type { Area } from '../area/area.ts';
import { actMigrations, forgetProject } from './acts/record.ts';
import { findFile } from './agent/findFile.ts';
import { libraryTools } from './agent/libraryTools.ts';
import { openArchives } from './archive/archives.ts';
import { serveExport } from './archive/serveExport.ts';
import { fileReaderOf } from '../reading/fileReader.ts';
import { keepIndex } from './index/keepIndex.ts';
import { indexMigrations } from './index/matches.ts';
import { actChannels } from './acts/channels.ts';
import { listChannels } from './lists/channels.ts';
import { artifactsByProject } from './lists/counts.ts';
import { openedMigrations } from './lists/opened.ts';
import { coverChannels, makingChannels } from './making/channels.ts';
import { keepTrashEmptied } from './trash/emptyTrash.ts';

export type { LibraryTools } from './agent/libraryTools.ts';

/** Where people find, sort and take back everything that was made. */
export const libraryArea: Area = {
  migrations: [actMigrations, openedMigrations, indexMigrations],
  channels: [...listChannels, ...actChannels, ...makingChannels, ...coverChannels],
  routes: serveExport,
  tools: libraryTools,
  toolGroup: { name: 'library', does: 'find what the person keeps' },
  examples: [findFile],
  goesWith: { project: forgetProject },
  projectCounts: { artifactCount: artifactsByProject },
  tells: ['library.changed', 'folder.changed'],
  open(service) {
    keepTrashEmptied(service);
    return { ...openArchives(), ...keepIndex(service, fileReaderOf(service)) };
  },
};
