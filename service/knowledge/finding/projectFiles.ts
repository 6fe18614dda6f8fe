import type { Request } from '../../area/scenario.ts';
import type { Service } from '../../common/service.ts';
import type { Workspace } from '../../threads/threadFiles.ts';
import { threads } from '../../threads/threads.ts';
import { searchBase, type Found } from './search.ts';

export interface FoundInProject {
  baseId: string;
  found: Found[];
}

/** What the files of a conversation's project say, and those alone; undefined when there are none to read. */
export function searchProject(
  service: Service,
  place: Workspace,
  question: string,
): FoundInProject | undefined {
  const baseId = baseOfProject(service, place);
  return baseId === undefined
    ? undefined
    : { baseId, found: searchBase(service, baseId, question) };
}

/** Where the files of a conversation's project are found; undefined when there are none to read. */
export function baseOfProject(
  service: Service,
  { accountId, threadId }: Workspace,
): string | undefined {
  const projectId = threads.find(service, accountId, threadId)?.data.projectId;
  const base = service.database.sql.get`SELECT id FROM knowledge_bases
    WHERE project_id = ${projectId ?? ''} AND account_id = ${accountId}
      AND EXISTS (SELECT 1 FROM knowledge_sources
        WHERE base_id = knowledge_bases.id AND found_version IS NOT NULL)`;
  return base && String(base['id']);
}

/** A request without the polite words around it, unless they would take some of it along. */
export function questionIn({ topic, text }: Request): string {
  return topic.endsWith('…') ? text : topic;
}

/** How much of a request the closest place holds, from 0 to 1. */
export function heldByProject(
  service: Service,
  place: Workspace,
  request: Request,
): number | undefined {
  const searched = searchProject(service, place, questionIn(request));
  return searched && (searched.found[0]?.share ?? 0);
}
