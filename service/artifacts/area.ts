import type { Area } from '../area/area.ts';
import { artifactTools } from './agent/artifactTools.ts';
import { handout, handoutBreaksOff, handoutWaits, improveText } from './agent/handout.ts';
import { folderMigrations } from './folders.ts';
import { grantMigrations } from './grants.ts';
import { historyMigrations } from './history.ts';
import { followFile } from './handedFiles.ts';
import { artifactMigrations, contentsOfArtifacts } from './artifacts.ts';
import { serveAssets } from './assets.ts';
import { leaveProject } from './leaveProject.ts';
import { linkedFileMigrations, unlinkFiles } from './linkedFiles.ts';
import { setSamples } from './samples/mediaSamples.ts';
import { serveArtifacts } from './serveArtifacts.ts';
import { stampMigrations } from './stamps.ts';
import { keyTitles } from './titleKey.ts';
import { broughtMigrations, forgetBrought } from './threadArtifacts.ts';
import { threadArtifactChannels } from './threadArtifactChannels.ts';
import { forgetVersions } from './versions.ts';
import { followRun } from './writingState.ts';

export type { ArtifactTools } from './agent/artifactTools.ts';

const HOUR_MS = 60 * 60_000;

/** What agents and people make and keep: its files, with all their versions. */
export const artifactsArea: Area = {
  migrations: [
    artifactMigrations,
    stampMigrations,
    folderMigrations,
    grantMigrations,
    linkedFileMigrations,
    broughtMigrations,
    historyMigrations,
  ],
  channels: threadArtifactChannels,
  routes(app, service) {
    serveAssets(app, service);
    serveArtifacts(app, service);
  },
  tells: ['artifact.changed'],
  kinds: [
    {
      kind: 'document',
      endings: ['.md', '.markdown'],
      forAgents: {
        tools: 'documents',
        read: 'read_document',
        change: 'change_document',
        scenario: 'improveText',
      },
    },
    { kind: 'image' },
    { kind: 'model3d', endings: ['.glb'] },
    { kind: 'video' },
    { kind: 'audio' },
  ],
  tools: artifactTools,
  toolGroup: { name: 'documents', does: 'write, read and change them' },
  examples: [improveText, handout, handoutBreaksOff, handoutWaits],
  keeps: contentsOfArtifacts,
  onFile: followFile,
  onRun: followRun,
  goesWith: {
    project: leaveProject,
    thread(service, accountId, threadId) {
      forgetBrought(service, accountId, threadId);
      unlinkFiles(service, { accountId, threadId });
    },
  },
  open(service) {
    keyTitles(service);
    setSamples(service);
    forgetVersions(service);
    const again = setInterval(() => forgetVersions(service), HOUR_MS).unref();
    return { stop: () => clearInterval(again) };
  },
};
