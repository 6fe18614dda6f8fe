import * as v from 'valibot';
import { tool, type Tool, type ToolResult } from '../area/tool.ts';
import type { OwnToolGroup } from '../area/toolGroup.ts';
import type { Stored } from '../common/records.ts';
import type { Service } from '../common/service.ts';
import type { Connections } from './connections.ts';
import { connectors, unlike, type Connector, type Offered } from './connectors.ts';

/** Work elsewhere takes its time, and somebody waits for it. */
const CALL_MS = 180_000;
/** In letters: models take no longer names. */
const LONGEST_NAME = 64;
/** In letters. */
const LONGEST_LINE = 60;

/** Gives the tools that a person has connected, as a group for each server. */
export function connectedTools(service: Service, connections: Connections) {
  const known = new Map<string, { state: string; groups: OwnToolGroup[] }>();
  return (accountId: string): readonly OwnToolGroup[] => {
    const { sql } = service.database;
    // Asked for again and again in a run: the records are read when one is new.
    const state = JSON.stringify(
      sql.all`SELECT id, version FROM records WHERE account_id = ${accountId} AND kind = 'connector'`,
    );
    const before = known.get(accountId);
    if (before?.state === state) return before.groups;
    const groups = connections.list(accountId).map((one) => groupOf(connections, one));
    known.set(accountId, { state, groups });
    return groups;
  };
}

function groupOf(connections: Connections, connector: Stored<Connector>): OwnToolGroup {
  const { name, provider, tools: offered } = connector.data;
  const tools: Record<string, Tool> = {};
  for (const one of offered) {
    const called = `${provider}__${one.name.replace(/[^\w-]/g, '_')}`.slice(0, LONGEST_NAME - 3);
    tools[unlike(called, Object.keys(tools), '_')] = connectedTool(connections, connector, one);
  }
  const line = offered.map((one) => one.name.replace(/[_-]+/g, ' ')).join(', ');
  const does = line.length > LONGEST_LINE ? `${line.slice(0, LONGEST_LINE)}…` : line;
  return { name, does, tools };
}

/** What a server says that its tool does, is said by somebody else, and may be wrong: each call asks for leave. */
function connectedTool(
  connections: Connections,
  { id, data: { name } }: Stored<Connector>,
  { name: called, description, inputSchema }: Offered,
): Tool {
  const own = tool({
    does: description || called,
    args: v.record(v.string(), v.unknown()),
    changes: 'outside',
    readsArtifact: true,
    async act({ service, run: { accountId }, stopped }, args) {
      const connector = connectors.find(service, accountId, id);
      if (!connector) return { ok: false, output: `${name} is not connected any more.` };
      const signal = AbortSignal.any([stopped, AbortSignal.timeout(CALL_MS)]);
      const request = { name: called, arguments: args };
      const told = await connections.serverOf(connector).request('tools/call', request, signal);
      if (told.ok) return { ...readResult(told.result), ...noting(null) };
      if (told.why !== 'refused') {
        return { ok: false, output: `${name} ${FAULTS[told.why]}`, ...noting(told.why) };
      }
      // It may have other tools by now.
      void connections.lookAt(accountId, connector);
      return { ok: false, output: `${name} refuses this: ${told.says}` };

      function noting(fault: Connector['fault']): Pick<ToolResult, 'store'> {
        return {
          store() {
            connections.note(accountId, id, fault);
            return [];
          },
        };
      }
    },
  });
  return { ...own, schema: inputSchema };
}

const FAULTS: Record<NonNullable<Connector['fault']>, string> = {
  unreachable: 'does not answer. The person can look after it in the settings.',
  insecure: 'is no longer in the network of this computer, and has no safe address.',
  keyRefused: 'refuses the key. The person can give another one in the settings.',
  noTools: 'gives no answer that can be read.',
};

const text = v.fallback(v.string(), '');
const partSchema = v.variant('type', [
  v.object({ type: v.literal('text'), text }),
  v.object({ type: v.literal('resource_link'), uri: text, name: text }),
  v.object({ type: v.literal('resource'), resource: v.object({ uri: text, text }) }),
]);
const resultSchema = v.object({
  content: v.fallback(v.array(v.unknown()), []),
  structuredContent: v.optional(v.unknown()),
  isError: v.fallback(v.boolean(), false),
});

function readResult(result: unknown): ToolResult {
  const read = v.safeParse(resultSchema, result);
  if (!read.success) return { ok: false, output: 'The answer cannot be read.' };
  const { content, structuredContent, isError } = read.output;
  const said = content.map(wordsOf).join('\n\n');
  const output = said || (structuredContent === undefined ? '' : JSON.stringify(structuredContent));
  return { ok: !isError, output };
}

function wordsOf(part: unknown): string {
  const { success, output } = v.safeParse(partSchema, part);
  if (!success) return '(Something came along that is no text, and cannot be shown here.)';
  if (output.type === 'text') return output.text;
  if (output.type === 'resource_link') return `${output.name}: ${output.uri}`;
  return output.resource.text || output.resource.uri;
}
