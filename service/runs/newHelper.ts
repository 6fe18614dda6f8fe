import { randomUUID } from 'node:crypto';
import type { Service } from '../common/service.ts';
import { findFile } from '../threads/threadFiles.ts';
import { clockOfThread } from '../threads/threadClock.ts';
import { helpersOfThread, UNTHOUGHT, UNTOUCHED, type HelperRun, type Run } from './runs.ts';
import { helperExample } from './scenarios/helpers.ts';
import { fileNameOf } from './texts.ts';

/** A task for a helper. */
export interface NewHelper {
  title: string;
  /** What it is to do, in the words of the agent that starts it. */
  prompt: string;
  agentType: string;
  /** The call that starts it, and its place among the helpers of that call. */
  stepId: string;
  place: number;
}

/** A helper thinks with the model of its parent; the helper of an example follows one too. */
export function newHelper(service: Service, parent: Run, task: NewHelper): HelperRun {
  const { title, prompt, agentType, stepId, place } = task;
  return {
    ...UNTOUCHED,
    ...untouchedAt(service, parent),
    name: title,
    subject: prompt,
    locale: parent.locale,
    scenario: parent.thinking ? '' : helperExample(agentType).name,
    answers: {},
    untrusted: parent.untrusted,
    thinking: parent.thinking && { ...parent.thinking, ...UNTHOUGHT },
    helper: {
      parentId: parent.id,
      stepId,
      place,
      attempt: 1,
      agentType,
      reportPath: freePath(service, parent, title),
      phase: null,
      cause: null,
    },
  };
}

/** The same task, from its beginning. */
export function newAttempt(service: Service, old: HelperRun): HelperRun {
  const { name, subject, locale, scenario, untrusted, thinking, helper } = old;
  const attempt = helper.attempt + 1;
  const reportPath = freePath(service, old, name);
  return {
    ...UNTOUCHED,
    ...untouchedAt(service, old),
    name,
    subject,
    locale,
    scenario,
    // For examples that go otherwise the second time.
    answers: { again: String(attempt) },
    untrusted,
    thinking: thinking && { ...thinking, ...UNTHOUGHT },
    helper: { ...helper, attempt, reportPath, phase: null, cause: null },
  };
}

function untouchedAt(service: Service, { accountId, threadId }: Run) {
  const createdAt = clockOfThread(service, accountId, threadId).now();
  return { accountId, threadId, id: randomUUID(), status: 'queued' as const, createdAt };
}

/** No report replaces a file, or another report that is still to come. */
function freePath(service: Service, run: Run, title: string): string {
  const { accountId, threadId } = run;
  const helpers = helpersOfThread(service, accountId, threadId);
  const taken = new Set(helpers.map(({ helper }) => helper.reportPath));
  const name = fileNameOf(title);
  for (let n = 1; ; n += 1) {
    const path = `reports/${name}${n === 1 ? '' : `-${n}`}.md`;
    if (!taken.has(path) && !findFile(service, run, path)) return path;
  }
}
