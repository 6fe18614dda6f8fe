import { idOfBlock } from '@dovrane/engines/lessons/together/flow.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { Assistant } from './assistantContext.ts';
import { wordsOfRun } from './wordsOfRun.ts';

/** Puts the person's agent to work in the lesson; `onThread` hears in which conversation. */
export const askAssistant = (artifactId: string, onThread: (threadId: string) => void): Assistant =>
  async function* ask({ message, signal, context: { sectionId, selectedBlock } }) {
    const run = await getBridge().invoke('lesson:askAssistant', {
      artifactId,
      message,
      sectionId,
      blockId: selectedBlock && idOfBlock(selectedBlock),
    });
    onThread(run.threadId);
    yield* wordsOfRun(run, { signal, asks: t('lessonAssistant.asks') });
  };
