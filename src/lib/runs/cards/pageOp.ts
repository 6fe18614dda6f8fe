import { given, isRecord, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { OpPage, PageOpCard } from '../rules/opCard.ts';
import { pageActionSaid } from './pageAction.ts';

/** The card of something done on a page of the agent's browser. */
export function pageOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): PageOpCard | null {
  const args = toolName === 'browser' ? recordIn(argsJson) : undefined;
  if (!args) return null;
  return {
    kind: 'pageop',
    id,
    timestamp,
    status: 'action',
    verbState: 'running',
    said: pageActionSaid(args),
  };
}

/** The page on which the browser stands afterwards. */
export function pageIn(output: string): OpPage | undefined {
  const answer = recordIn(output) ?? {};
  const { page } = answer;
  const told = isRecord(page) ? page : answer;
  const url = textAt(told, 'url');
  return url === undefined ? undefined : { url, ...given({ title: textAt(told, 'title') }) };
}
