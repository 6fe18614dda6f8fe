import * as v from 'valibot';
import type { StandingFault } from '#lib/bridge/wire/connectors.ts';
import { offeredSchema, type Offered } from './connectors.ts';
import type { ToolServer } from './toolServer.ts';

/** No model takes more at once. */
const MOST_TOOLS = 100;
const MOST_PAGES = 20;
const LIST_MS = 15_000;
/** In letters. A tool whose arguments need more words has no place in a model's window. */
const LONGEST_SCHEMA = 20_000;

const pageSchema = v.object({
  tools: v.array(v.fallback(v.nullable(offeredSchema), null)),
  nextCursor: v.nullish(v.string()),
});

type Listed = { ok: true; name: string; tools: Offered[] } | { ok: false; fault: StandingFault };

/** What a server calls itself, and the tools that it has; one without any is of no use. */
export async function listTools(server: ToolServer, stopping: AbortSignal): Promise<Listed> {
  const signal = AbortSignal.any([stopping, AbortSignal.timeout(LIST_MS)]);
  const named = await server.name();
  if (!named.ok) return { ok: false, fault: faultOf(named.why) };
  const tools: Offered[] = [];
  let cursor: string | null | undefined;
  for (let pages = 0; pages < MOST_PAGES && tools.length < MOST_TOOLS; pages += 1) {
    const told = await server.request('tools/list', cursor ? { cursor } : {}, signal);
    if (!told.ok) return { ok: false, fault: faultOf(told.why) };
    const page = v.safeParse(pageSchema, told.result);
    if (!page.success) break;
    for (const tool of page.output.tools) {
      const isShort = JSON.stringify(tool?.inputSchema ?? null).length <= LONGEST_SCHEMA;
      if (tool && isShort) tools.push(tool);
    }
    cursor = page.output.nextCursor;
    if (!cursor) break;
  }
  return tools.length > 0
    ? { ok: true, name: named.result, tools: tools.slice(0, MOST_TOOLS) }
    : { ok: false, fault: 'noTools' };
}

/** It says something, but has no tools to tell of. */
const faultOf = (why: StandingFault | 'refused') => (why === 'refused' ? 'noTools' : why);
