import * as v from 'valibot';
import { NETWORK_ACCESS } from '#lib/bridge/permissions/ruledTools.ts';
import { tool, type ActingCall, type ToolCall, type ToolResult } from '../../area/tool.ts';
import { iso } from '../../common/clock.ts';
import type { Service } from '../../common/service.ts';
import { judge, programRules } from '../../permissions/permissionRules.ts';
import { isOvertaken, storeChanges, takenBy } from '../../shell/changes.ts';
import type { CommandHooks } from '../../shell/hooks.ts';
import { reachOf } from '../../shell/line.ts';
import { reachedBy } from '../../shell/reaching.ts';
import { runCommand } from '../../shell/runCommand.ts';
import { secretsAtWork } from '../../shell/secretsAtWork.ts';
import { signsCommits } from '../../settings/agentSettings.ts';
import { nameOf } from '../../settings/profile.ts';
import { keptUntil } from '../../threads/deletedFiles.ts';
import { takenByDeletion } from '../../threads/takenFiles.ts';
import { countTasks, LONGEST_TASK_MS, type Tasks } from '../tasks.ts';

const LONGEST_MS = 60_000;

/** A shell over the files of the conversation. Nothing of this computer is in it. */
export function shellTool(tasks: Tasks) {
  return tool({
    does: 'Runs a bash line over the files of the conversation: pipes, loops, grep, sed, awk, jq, sqlite3, python3, node, pdftotext, curl, git. Take it for many files, large ones and sums. It begins in their folder each time, and keeps only what is written there. A line may take 60 s; with & at its end it goes on beside your work for ten minutes: have it print into a file.',
    args: v.object({ command: v.pipe(v.string(), v.minLength(1)) }),
    changes: ({ command }) => reachOf(command),
    reaches: ({ service, run }, { command }) => reachedBy(service, run, command),
    act: (call, { command }) =>
      BACKGROUND.test(command) ? begin(call, command, tasks) : run(call, command),
  });
}

/** "&&" needs something behind it. */
const BACKGROUND = /(?<!&)&\s*$/;

/** What holds for a command of a run. */
function hooksFor({ service, run }: ToolCall, command: string): CommandHooks {
  const hosts = new Set(reachedBy(service, run, command).map(({ host }) => host));
  return {
    ...secretsAtWork(service, run.accountId),
    mayStart: programRules(service, run, 'bash', command),
    mayReach(host) {
      const ruled = judge(service, run, NETWORK_ACCESS, { host });
      if (ruled === 'deny') return `The person does not allow ${host}.`;
      return hosts.has(host) || ruled === 'allow'
        ? undefined
        : `The line does not name ${host}. Write https://${host} in it, so that the person can be asked.`;
    },
    env: committerOf(service, run.accountId),
  };
}

/** Commits are the person's. */
function committerOf(service: Service, accountId: string): Record<string, string> {
  return {
    GIT_AUTHOR_NAME: nameOf(service, accountId)?.name ?? '',
    GIT_AUTHOR_EMAIL: service.accounts.find(accountId)?.email ?? '',
    ...(signsCommits(service, accountId) && { GIT_ATTRIBUTION: 'Assisted-by: Dovrane' }),
  };
}

async function run(call: ActingCall, command: string): Promise<ToolResult> {
  const { service, run, stepId, stopped } = call;
  const limits = { longest: LONGEST_MS, stopped };
  const done = await runCommand(service, run, command, hooksFor(call, command), limits);
  if (!done.ok) return { ok: false, output: done.why };
  const { changes, exitCode, hasReached } = done;
  if (reachOf(command) === 'nothing' && changes.before.size > 0) {
    return { ok: false, output: 'Nothing was stored: the line looked as if it only reads.' };
  }
  const said = [done.output, ...changes.refused].join('\n').trimEnd();
  const notOwn = changes.removed.some((path) => takenByDeletion(call, path).length > 0);
  const deleted = changes.removed.length > 0 && {
    keptUntil: iso(keptUntil(service)),
    ...(notOwn && { notOwn }),
  };
  return {
    ok: true,
    output: said === '' && exitCode !== 0 ? `Exit code ${exitCode}; nothing was printed.` : said,
    facts: { exitCode, ...deleted },
    takes: () => takenBy(call, changes),
    // A request is not made twice. What somebody else has written stays among the earlier states of the file.
    isOvertaken: () => !hasReached && isOvertaken(service, run, changes),
    store: () => storeChanges(service, run, changes, stepId),
  };
}

/** Each takes a process of its own. */
const MOST_TASKS = 3;

/** Goes on beside the run. Nobody can be asked there, so nothing is stored by which the person would lose something. */
function begin(call: ActingCall, command: string, tasks: Tasks): ToolResult {
  const { service, run, stepId } = call;
  const line = command.replace(BACKGROUND, '');
  const work = async (stopped: AbortSignal) => {
    const limits = { longest: LONGEST_TASK_MS, stopped };
    const done = await runCommand(service, run, line, hooksFor(call, command), limits);
    if (!done.ok) return { exitCode: 124 };
    const { changes, exitCode } = done;
    if (takenBy(call, changes).length > 0 || isOvertaken(service, run, changes)) {
      return { exitCode: 1 };
    }
    return { exitCode, store: () => void storeChanges(service, run, changes, stepId) };
  };
  if (countTasks(service, run) >= MOST_TASKS) {
    return { ok: false, output: `${MOST_TASKS} commands go on already. Wait until one has ended.` };
  }
  return {
    ok: true,
    output: `${command.trim()} goes on in the background. What it writes into files is there once it has ended; files of the person stay as they are.`,
    facts: { exitCode: 0 },
    store() {
      tasks.begin(run, command.trim(), work);
      return [];
    },
  };
}
