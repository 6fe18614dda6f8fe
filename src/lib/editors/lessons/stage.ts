import type { ArtifactStage, StageHost } from '#lib/artifacts/stage.ts';
import LessonStage from './LessonStage.svelte';
import { WrittenLesson } from './writtenLesson.ts';

/** Who may write, suggest or comment gets the editor; everybody else plays the lesson. */
async function open(host: StageHost): Promise<WrittenLesson | undefined> {
  return (host.canWrite || host.canSuggest || host.onlyComments) && !host.version
    ? await WrittenLesson.open(host)
    : undefined;
}

const lessonStage: ArtifactStage = { open, Stage: LessonStage };
export default lessonStage;
