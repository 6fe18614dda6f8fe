import type { HandedIn } from '../../area/area.ts';
import type { Tool } from '../../area/tool.ts';
import type { Lying, ToolGroup } from '../../area/toolGroup.ts';
import { endingOf } from '../../artifacts/fileNames.ts';
import { kindOf } from '../../artifacts/kinds.ts';
import type { Service } from '../../common/service.ts';
import type { Thinking } from '../runs.ts';

export interface Group extends ToolGroup, Pick<HandedIn, 'kinds'> {
  tools: Readonly<Record<string, Tool>>;
  /** The person has connected it. */
  isConnected?: true;
}

/** Every group that a person's agents have, in an order that stays: their own tools come last. */
export function groupsOf(service: Service, accountId: string): Group[] {
  const ofAreas = service.handedIn.flatMap(({ toolGroup, tools = {}, kinds }) =>
    toolGroup && (toolGroup.isFor?.(service, accountId) ?? true)
      ? { ...toolGroup, tools, kinds }
      : [],
  );
  return [...ofAreas, ...connectedGroups(service, accountId)];
}

const connectedGroups = ({ handedIn }: Pick<Service, 'handedIn'>, accountId: string): Group[] =>
  handedIn
    .flatMap(({ ownTools }) => ownTools?.(accountId) ?? [])
    .map((group) => ({ ...group, isConnected: true }));

/** Whether tools have joined that others describe: an order may stand there. */
export function hasForeign(service: Service, accountId: string, { joined }: Thinking): boolean {
  return connectedGroups(service, accountId).some(({ name }) => joined.includes(name));
}

/** The group of that name, or with a tool of that name; models write either, and in their own way. */
export function groupNamed(service: Service, accountId: string, wanted: string): Group | undefined {
  const [name = ''] = wanted.toLowerCase().split(':');
  const groups = groupsOf(service, accountId);
  return (
    groups.find((group) => group.name.toLowerCase() === name.trim()) ??
    groups.find(({ tools }) => Object.hasOwn(tools, wanted.trim()))
  );
}

/** Puts groups behind those that have joined before; false when all of them had. */
export function join(thinking: Thinking, names: readonly string[]): boolean {
  const joined = [...new Set([...thinking.joined, ...names])];
  const isMore = joined.length > thinking.joined.length;
  thinking.joined = joined;
  return isMore;
}

/** The groups that belong to what lies there. The words of a person bring none. */
export function groupsFor(service: Service, lying: Lying): string[] {
  const { attachments = [], artifact } = lying;
  const kind = artifact && kindOf(service, artifact);
  const endings = attachments.flatMap(({ name, mimeType }) =>
    // For a text, the tools suffice that are always there.
    mimeType.startsWith('text/') ? [] : endingOf(name),
  );
  return groupsOf(service, lying.place.accountId)
    .filter(
      ({ joinsFor, kinds = [] }) =>
        joinsFor?.(service, lying) ||
        kinds.some(
          (one) =>
            one === kind || (one.forAgents && one.endings?.some((its) => endings.includes(its))),
        ),
    )
    .map(({ name }) => name);
}
