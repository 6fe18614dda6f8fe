import type { Tool } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import type { OfferedTool } from '../../model/messages.ts';
import { toolNamed } from '../calls.ts';

/** The tools that a model gets: those that do what they say for everything. */
export function offeredTools({ handedIn }: Service): OfferedTool[] {
  const tools = handedIn.flatMap(({ tools = {} }) => Object.entries(tools));
  return tools
    .filter(([, { played }]) => !played)
    .map(([name, { does: description, schema: parameters }]) => ({
      type: 'function',
      function: { name, description, parameters },
    }));
}

export function offeredTool(service: Service, name: string): Tool | undefined {
  const tool = toolNamed(service, name);
  return tool?.played === false ? tool : undefined;
}
