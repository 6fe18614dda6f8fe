import { loadThreadArtifactPage } from '#lib/artifacts/loadThreadArtifactPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) =>
  loadThreadArtifactPage(event.params.threadId, event.params.artifactId, event);
