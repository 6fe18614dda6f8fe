import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { addMessage } from '../threads/messages.ts';
import { toolNamed } from './calls.ts';
import { hearSays, saysFor } from './says.ts';
import type { Next, Work } from './work.ts';

/** How long it takes an agent to read, in milliseconds. */
const READING_MS = 400;

/**
 * Has the agent of an example read what was said to it: between two steps everything, with the files
 * that came along, in the middle of one only what is urgent. Gives what comes before it goes on;
 * undefined when there is nothing to read.
 */
export function readSays(work: Work): Next {
  const { run, service } = work;
  if (run.stepSince !== null || run.writing !== null) {
    const urgent = saysFor(service, run, 'urgent').filter((say) => filesOf(say).length === 0);
    hearSays(work, urgent);
    return urgent.length > 0 ? READING_MS : undefined;
  }
  const says = saysFor(service, run, 'all');
  if (says.length === 0) return undefined;
  const files = says.flatMap(filesOf);
  if (files.length > 0) return readFiles(work, says, files);
  takeIn(work, says);
  return READING_MS;
}

function filesOf({ attachments = [] }: ThreadMessage): string[] {
  return attachments.flatMap(({ relPath }) => relPath ?? []);
}

function readFiles(
  { service, run }: Work,
  says: readonly ThreadMessage[],
  files: readonly string[],
): Next {
  const view = toolNamed(service, 'view');
  return async ({ stopped }) => {
    const call = { service, run, stepId: run.id, stopped, keep: () => false };
    const found: string[] = [];
    try {
      for (const path of files) {
        const result = await view?.act(call, { path });
        if (result) found.push(result.output);
      }
    } catch (error) {
      if (!stopped.aborted) throw error;
    }
    return (work) => {
      // Some may have been taken back meanwhile.
      const left = saysFor(service, run, 'all').filter((say) =>
        says.some(({ messageId }) => messageId === say.messageId),
      );
      if (!stopped.aborted) takeIn(work, left, found);
      return READING_MS;
    };
  };
}

/** Says that it has read, and what it found in the files. */
function takeIn(work: Work, says: readonly ThreadMessage[], found: readonly string[] = []): void {
  hearSays(work, says);
  const last = says.at(-1);
  // Of a helper, its steps say that it has read.
  if (!last || work.run.helper) return;
  const content = [ACKNOWLEDGED[work.run.locale], ...found].join('\n\n');
  acknowledge(work, `${work.run.id}-${last.messageId}`, content);
}

const ACKNOWLEDGED: Record<Locale, string> = {
  en: 'I’ve read what you added, and I’ll go on with it in mind.',
  fr: 'J’ai lu votre ajout et j’en tiens compte pour la suite.',
  de: 'Ich habe Ihre Ergänzung gelesen und berücksichtige sie im Weiteren.',
  it: 'Ho letto quello che hai aggiunto e ne tengo conto da qui in poi.',
  es: 'He leído lo que has añadido y lo tengo en cuenta a partir de ahora.',
  pt: 'Li o que acrescentou e tenho-o em conta daqui em diante.',
};

function acknowledge({ run, log, service }: Work, stepId: string, content: string): void {
  const at = service.clock.now();
  log.fragment(run, {
    agentId: run.id,
    runId: run.id,
    stepId,
    kind: 'text',
    delta: content,
    accumulatedLength: content.length,
    segment: 0,
    segmentAt: at,
    at,
  });
  addMessage(service, run.accountId, run.threadId, {
    role: 'assistant',
    content,
    runId: run.id,
    metadata: { proseStepId: stepId, proseSegment: 0, nodeIds: [stepId], startedAt: at },
  });
}
