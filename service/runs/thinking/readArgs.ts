import { jsonIn } from '#lib/core/jsonIn.ts';
import type { ReadArgs, Tool } from '../../area/tool.ts';

/** The arguments of a call, as the model wrote them. */
export function readArgs(tool: Tool | undefined, name: string, json: string): ReadArgs {
  if (!tool) return { ok: false, why: `There is no tool “${name}”.` };
  const given = json.trim() === '' ? {} : jsonIn(json);
  return given === undefined ? { ok: false, why: INCOMPLETE } : tool.read(given);
}

const INCOMPLETE =
  'The arguments are no complete JSON, or longer than 1 MB. Write less at once: a long file first with write, then with append.';
