import type { VideoProject } from '../project/project.ts';
import { renderVideoProject, type RenderedVideo } from './renderVideoProject.ts';

/** One film is written at a time; it can be given up. */
export class Rendering {
  /** The part that is done; undefined while none is written. */
  progress = $state<number>();
  #leaving: AbortController | undefined;

  /** Undefined when it was given up, or another one is being written. */
  async run(project: VideoProject, film: HTMLVideoElement): Promise<RenderedVideo | undefined> {
    if (this.progress !== undefined) return undefined;
    const { signal } = (this.#leaving = new AbortController());
    this.progress = 0;
    try {
      const onProgress = (done: number) => (this.progress = done);
      return await renderVideoProject(project, film, { fps: 30, onProgress, signal });
    } catch (failure) {
      if (signal.aborted) return undefined;
      throw failure;
    } finally {
      this.progress = undefined;
    }
  }

  stop(): void {
    this.#leaving?.abort();
  }
}
