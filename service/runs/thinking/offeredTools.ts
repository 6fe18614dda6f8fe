import type { Tool } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { whereMemoryIsOff } from '../../memory/whereMemoryIsOff.ts';
import type { OfferedTool } from '../../model/messages.ts';
import { toolNamed } from '../calls.ts';
import type { Run } from '../runs.ts';

/** Nobody watches a helper: it asks its questions in its report, and has no helpers of its own. */
const NOT_FOR_HELPERS: ReadonlySet<string> = new Set(['agent', 'ask_user_question']);

/** The tools that a model gets: those that do what they say for everything. */
export function offeredTools(service: Service, run: Run): OfferedTool[] {
  const tools = service.handedIn.flatMap(({ tools = {} }) => Object.entries(tools));
  const remembers = !whereMemoryIsOff(service, run);
  return tools
    .filter(
      ([name, { played }]) =>
        !played &&
        !(run.helper && NOT_FOR_HELPERS.has(name)) &&
        (remembers || !name.startsWith('memory_')),
    )
    .map(([name, { does: description, schema: parameters }]) => ({
      type: 'function',
      function: { name, description, parameters },
    }));
}

export function offeredTool(service: Service, { helper }: Run, name: string): Tool | undefined {
  if (helper && NOT_FOR_HELPERS.has(name)) return undefined;
  const tool = toolNamed(service, name);
  return tool?.played === false ? tool : undefined;
}
