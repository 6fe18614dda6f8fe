import type { Service } from '../common/service.ts';
import { tellFolders } from './folders.ts';
import { nextStamp } from './stamps.ts';

/** What lies in a project that is about to be deleted stays, in its folders, outside of any project. */
export function leaveProject(service: Service, accountId: string, projectId: string): void {
  const { database, events } = service;
  const { sql } = database;
  database.transaction(() => {
    const stamp = nextStamp(service);
    sql.run`UPDATE folders SET project_id = NULL, stamp = ${stamp}
      WHERE account_id = ${accountId} AND project_id = ${projectId}`;
    sql.run`UPDATE artifacts SET project_id = NULL, stamp = ${stamp}
      WHERE account_id = ${accountId} AND project_id = ${projectId}`;
    events.note(accountId, 'library.changed');
    tellFolders(service, accountId);
  });
}
