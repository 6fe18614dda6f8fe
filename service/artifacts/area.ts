import type { Area } from '../area/area.ts';
import { artifactMigrations, contentsOfArtifacts } from './artifacts.ts';
import { serveAssets } from './assets.ts';
import { setMediaSamples } from './samples/mediaSamples.ts';
import { serveArtifacts } from './serveArtifacts.ts';
import { forgetVersions } from './versions.ts';

const HOUR_MS = 60 * 60_000;

/** What agents and people make and keep: its files, with all their versions. */
export const artifactsArea: Area = {
  migrations: [artifactMigrations],
  routes(app, service) {
    serveAssets(app, service);
    serveArtifacts(app, service);
  },
  tells: ['artifact.changed'],
  keeps: contentsOfArtifacts,
  open(service) {
    setMediaSamples(service);
    forgetVersions(service);
    const again = setInterval(() => forgetVersions(service), HOUR_MS).unref();
    return { stop: () => clearInterval(again) };
  },
};
