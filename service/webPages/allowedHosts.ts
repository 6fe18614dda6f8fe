import * as v from 'valibot';
import type { AllowedHost, Outside } from '#lib/bridge/wire/outsideHosts.ts';
import { readersOf } from '../artifacts/access.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

/** The hosts that web pages may load from. They stand with the page, so that it looks the same to everybody. */
export const allowedHostMigrations: Migrations = {
  area: 'web-page-hosts',
  steps: [
    `CREATE TABLE page_hosts (
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      host TEXT NOT NULL,
      framed INTEGER NOT NULL,
      PRIMARY KEY (artifact_id, host)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

const rows = v.array(
  v.object({
    host: v.string(),
    framed: v.pipe(
      v.number(),
      v.transform((value) => value === 1),
    ),
  }),
);

export function allowedHosts({ database: { sql } }: Service, artifactId: string): AllowedHost[] {
  return v.parse(
    rows,
    sql.all`SELECT host, framed FROM page_hosts WHERE artifact_id = ${artifactId} ORDER BY host`,
  );
}

export const allowHosts = (
  service: Service,
  artifact: Artifact,
  outside: readonly Outside[],
): AllowedHost[] =>
  change(service, artifact, (sql) => {
    for (const { host, kind } of outside) {
      sql.run`INSERT INTO page_hosts (artifact_id, host, framed)
        VALUES (${artifact.id}, ${host}, ${Number(kind === 'pages')})
        ON CONFLICT DO UPDATE SET framed = max(framed, excluded.framed)`;
    }
  });

export const takeBackHost = (service: Service, artifact: Artifact, host: string): AllowedHost[] =>
  change(service, artifact, (sql) => {
    sql.run`DELETE FROM page_hosts WHERE artifact_id = ${artifact.id} AND host = ${host}`;
  });

/** Whoever looks at the page hears of it, and loads it anew. */
function change(
  service: Service,
  artifact: Artifact,
  act: (sql: Service['database']['sql']) => void,
): AllowedHost[] {
  const { database, events } = service;
  return database.transaction(() => {
    act(database.sql);
    const hosts = allowedHosts(service, artifact.id);
    for (const reader of readersOf(service, artifact)) {
      events.note(reader, 'page.hosts', { artifactId: artifact.id, hosts });
    }
    return hosts;
  });
}
