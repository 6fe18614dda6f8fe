import type { Tool } from '../../area/tool.ts';
import type { ToolName } from '../../areas.ts';
import type { Service } from '../../common/service.ts';
import { whereMemoryIsOff } from '../../memory/whereMemoryIsOff.ts';
import type { OfferedTool } from '../../model/messages.ts';
import { toolNamed } from '../calls.ts';
import type { Run, Thinking } from '../runs.ts';
import { groupNamed, groupsOf, join, type Group } from './toolGroups.ts';

/** They go along with every question, in this order. All others join in groups. */
const ALWAYS: ReadonlySet<string> = new Set<ToolName>([
  'read',
  'write',
  'edit',
  'append',
  'LS',
  'Grep',
  'view',
  'bash',
  'ask_user_question',
  'todo_write',
  'skill',
  'memory_search',
  'memory_write',
  'tools',
]);

/** Goes along with every planned run, and with nothing else. */
const REPORT = 'task_report' satisfies ToolName;

/** Nobody watches a helper: it asks its questions in its report, and has no helpers of its own. */
const NOT_FOR_HELPERS: ReadonlySet<string> = new Set<ToolName>([
  'agent',
  'ask_user_question',
  'secret_request',
]);

/**
 * The tools that a model is told of. What has joined stands behind the others, in the order in which it came: a server
 * then need not read the whole conversation anew.
 */
export function offeredTools(service: Service, run: Run): OfferedTool[] {
  const remembers = !whereMemoryIsOff(service, run);
  const isOffered = (name: string) =>
    offeredTool(service, run, name) !== undefined && (remembers || !name.startsWith('memory_'));
  const groups = groupsOf(service, run.accountId).filter(({ tools }) =>
    Object.keys(tools).some((name) => isOffered(name) && !ALWAYS.has(name)),
  );
  const joined = (run.thinking?.joined ?? []).flatMap((joining) =>
    Object.keys(groups.find(({ name }) => name === joining)?.tools ?? {}),
  );
  const own = run.task ? [REPORT] : [];
  return [...new Set([...ALWAYS, ...own, ...joined])].filter(isOffered).flatMap((name) => {
    const tool = toolNamed(service, name, run.accountId);
    if (!tool) return [];
    const told = toldTool(name, tool);
    if (name === 'tools') told.function.description += `\n${listed(groups)}`;
    return told;
  });
}

/** Has a tool join with its group that was called although the model was not told of it; false for any other. */
export function joinWith(service: Service, run: Run, thinking: Thinking, name: string): boolean {
  const isTold = offeredTools(service, run).some((one) => one.function.name === name);
  const group = isTold ? undefined : groupNamed(service, run.accountId, name);
  return group !== undefined && join(thinking, [group.name]);
}

/** A tool as models read of it. */
export function toldTool(name: string, { does, schema }: Tool): OfferedTool {
  return { type: 'function', function: { name, description: does, parameters: schema } };
}

/** In letters. However many groups there are, a small model has room for what it is asked. */
const LONGEST_LIST = 540;

/** A line for each group, as long as there is room; of the others, the names. */
function listed(groups: readonly Group[]): string {
  const lines: string[] = [];
  const names: string[] = [];
  let room = LONGEST_LIST;
  // The names of ours say more than those of what a person has connected.
  const inOrder = groups.toSorted(
    (one, other) => Number(other.isConnected ?? false) - Number(one.isConnected ?? false),
  );
  for (const { name, does } of inOrder) {
    room -= name.length + does.length;
    if (room >= 0) lines.push(`- ${name}: ${does}`);
    else names.push(name);
  }
  return [...lines, ...(names.length > 0 ? [`- also: ${names.join(', ')}`] : [])].join('\n');
}

/** Any tool that a model may use, whether it has joined or not. */
export function offeredTool(
  service: Service,
  { helper, task, accountId }: Run,
  name: string,
): Tool | undefined {
  if (helper && NOT_FOR_HELPERS.has(name)) return undefined;
  if (name === REPORT && !task) return undefined;
  const area = service.handedIn.find(({ tools = {} }) => Object.hasOwn(tools, name));
  if (area?.toolGroup?.isFor?.(service, accountId) === false) return undefined;
  const tool = toolNamed(service, name, accountId);
  return tool?.played === false ? tool : undefined;
}
