import { toast } from '@dovrane/ui';
import type { Stop } from '@dovrane/ui/activity/stop.ts';
import { SvelteSet } from 'svelte/reactivity';
import { failureStatus } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { depThreadDetails } from '#lib/core/loadKeys.ts';
import { threadDetailsHref, threadHref } from '#lib/core/routes/threads.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { bridgeFormAction, type BridgedAction } from '#lib/loading/formAction.ts';

/** What was asked to stop, until it has. */
const asked = new SvelteSet<string>();

/** How a person stops an agent or a task of a conversation, and where they come back to. */
export function stopWork(
  threadId: string,
  back = threadDetailsHref(threadId, true),
): (work: StoppedWork) => Stop | undefined {
  const enhance = bridgeFormAction(stopAction(threadId));
  return ({ runId, taskId }) => {
    const id = taskId ?? runId;
    if (id === undefined) return undefined;
    const query = new URLSearchParams({
      ...(taskId === undefined ? { runId: id } : { taskId: id }),
      return: back,
    });
    return {
      href: `${threadHref(threadId)}?/stopWork&${query}`,
      label: t('threadDetails.stop'),
      confirm: t('threadDetails.stopNow'),
      stopping: asked.has(id) ? t('threadDetails.stopping') : undefined,
      enhance,
    };
  };
}

interface StoppedWork {
  runId?: string | undefined;
  taskId?: string;
}

function stopAction(threadId: string): BridgedAction {
  return {
    success: () => threadDetailsHref(threadId, true),
    invalidates: depThreadDetails(threadId),
    async submit(_, bridge, { searchParams }) {
      const taskId = searchParams.get('taskId');
      const runId = searchParams.get('runId') ?? '';
      asked.add(taskId ?? runId);
      try {
        if (taskId !== null) await bridge.invoke('thread:stopTask', { threadId, taskId });
        else await bridge.invoke('agent:stop', { agentId: runId });
        return { ok: true, stay: {} };
      } catch (failure) {
        asked.delete(taskId ?? runId);
        toast(failureText(failure), 'bad');
        return { ok: false, status: failureStatus(failure), data: {} };
      }
    },
  };
}
