import * as v from 'valibot';
import { searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import type { Workspace } from '../threads/threadFiles.ts';
import type { Placed } from './finding/neighbours.ts';
import { baseOfProject } from './finding/projectFiles.ts';
import { foundRow, searchBase } from './finding/search.ts';

const passageRows = v.array(foundRow);

/** What the files of a conversation's project hold on a request: all of a file that it names, or else what comes closest. */
export function passagesFor(service: Service, place: Workspace, request: string): Placed[] {
  const baseId = baseOfProject(service, place);
  if (baseId === undefined) return [];
  const said = searchText(request);
  const named = service.database.sql.all`SELECT knowledge_sources.id, found_name AS name
    FROM knowledge_sources JOIN knowledge_bases ON knowledge_bases.id = base_id
    WHERE knowledge_bases.id = ${baseId} AND found_version IS NOT NULL`.find((row) =>
    said.includes(searchText(String(row['name']).replace(/(?<=.{3})\.\w+$/, ''))),
  );
  if (!named) return searchBase(service, baseId, request);
  return v.parse(
    passageRows,
    service.database.sql.all`SELECT passage.id, source_id AS sourceId, found_name AS file, heading,
        page, text
      FROM knowledge_passages AS passage JOIN knowledge_sources ON knowledge_sources.id = source_id
        AND found_version = passage.version
      WHERE source_id = ${String(named['id'])} ORDER BY passage.id`,
  );
}
