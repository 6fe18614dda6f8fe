import * as v from 'valibot';
import type { Service } from '../common/service.ts';

const keptRows = v.array(
  v.object({
    id: v.string(),
    title: v.string(),
    projectId: v.nullable(v.string()),
    createdAt: v.number(),
    updatedAt: v.number(),
  }),
);

/** Everything in a person's own library, what was changed last first. */
export const keptArtifacts = ({ database: { sql } }: Service, accountId: string) =>
  v.parse(
    keptRows,
    sql.all`SELECT id, title, project_id AS projectId, created_at AS createdAt, updated_at AS updatedAt
      FROM artifacts WHERE account_id = ${accountId} AND deleted_at IS NULL
      ORDER BY updated_at DESC, id`,
  );
