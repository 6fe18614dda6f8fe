import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import { WrittenLesson } from '../writtenLesson.ts';
import EmbeddedLesson from './EmbeddedLesson.svelte';
import { EmbeddedSession, type Embedded } from './embeddedSession.ts';

export const embeddedStage = (embedded: Embedded): ArtifactStage => ({
  open: async () => new EmbeddedSession(await WrittenLesson.of(embedded.flow), embedded),
  Stage: EmbeddedLesson,
});
