import * as v from 'valibot';
import { tool, type ActingCall, type ToolResult } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { readText } from '../../threads/threadFiles.ts';
import type { Agents } from '../agents.ts';
import { isReplaced } from '../helpers.ts';
import { helpersOfRun, isActive, readRun, type HelperRun } from '../runs.ts';

const MOST_HELPERS = 5;
/** In characters: what is longer is read in its file. */
const LONGEST_REPORT = 6_000;

const said = v.pipe(v.string(), v.trim(), v.minLength(1));

/** Lets agents have helpers, and hear how they end. */
export function helperTool({ help, log }: Agents) {
  return tool({
    does: 'Starts helpers that work at the same time, and waits for their reports. Each works by itself on the files of the conversation. For parts of a large task that do not need each other.',
    args: v.object({
      agents: v.pipe(
        v.array(
          v.object({
            title: v.pipe(said, v.maxLength(120), v.description('The task in a few words')),
            prompt: v.pipe(
              said,
              v.description('The whole task: a helper knows nothing of the conversation'),
            ),
            agentType: v.optional(
              v.picklist(['general', 'research', 'explore', 'plan', 'write', 'review', 'code']),
              'general',
            ),
          }),
        ),
        v.minLength(1),
        v.maxLength(MOST_HELPERS),
      ),
    }),
    // What they change, they ask for themselves; a restarted service goes on waiting.
    act(call, { agents }) {
      const parent = readRun(call.service, call.run.id);
      if (!parent || parent.helper) return { ok: false, output: 'A helper has no helpers.' };
      if (startedBy(call).length === 0) {
        for (const [place, task] of agents.entries()) {
          help(parent, { ...task, stepId: call.stepId, place });
        }
      }
      return whenEnded(call);
    },
  });

  /** The run of the parent tells of every helper that begins or ends. */
  function whenEnded(call: ActingCall): Promise<ToolResult> {
    return new Promise((resolve) => {
      const look = () => {
        const helpers = startedBy(call);
        if (!call.stopped.aborted && helpers.some(isActive)) return;
        unlisten();
        resolve(resultOf(call.service, helpers));
      };
      const unlisten = log.onTold(call.run.id, look);
      call.stopped.addEventListener('abort', look);
      // After a restart they may all have ended before.
      look();
    });
  }
}

function startedBy({ service, run, stepId }: ActingCall): HelperRun[] {
  return helpersOfRun(service, run.id).filter(({ helper }) => helper.stepId === stepId);
}

function resultOf(service: Service, helpers: readonly HelperRun[]): ToolResult {
  const last = helpers.filter((run) => !isReplaced(run, helpers));
  const done = last.filter(({ status }) => status === 'completed').length;
  const output = last.map((run) => reportOf(service, run)).join('\n\n');
  return { ok: true, output, facts: { total: last.length, done } };
}

function reportOf(service: Service, run: HelperRun): string {
  const { name, status, helper } = run;
  const report = readText(service, run, helper.reportPath);
  const head = `## ${name}: ${status}`;
  if (report === undefined) return `${head}\n\nIt left no report.`;
  const rest = report.length > LONGEST_REPORT ? '\n\n(The file says more.)' : '';
  return `${head}\n\nIts report, ${helper.reportPath}:\n\n${report.slice(0, LONGEST_REPORT)}${rest}`;
}
