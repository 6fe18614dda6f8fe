import { attachFiles } from './workspace/composerContext.ts';

/** Something that was made beside a conversation goes along with the person's next message there. */
export const attachToThread = (threadId: string, file: File): Promise<boolean> =>
  attachFiles(threadId, [file]);
