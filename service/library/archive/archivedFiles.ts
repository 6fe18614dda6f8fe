import * as v from 'valibot';
import type { ReadSelection } from '#lib/library/channels.ts';
import { fileNameOf, nameOfFile } from '../../artifacts/fileNames.ts';
import { artifactKinds } from '../../artifacts/kinds.ts';
import type { Service } from '../../common/service.ts';
import { choose, chooseContents, leaveToFolders } from '../acts/choose.ts';
import { beginAct, forgetAct, type Act } from '../acts/record.ts';

export interface ArchivedFile {
  /** Its path in the archive: nothing else there is called so, whatever the file system. */
  name: string;
  sha256: string;
  size: number;
  /** Epoch milliseconds. */
  changedAt: number;
}

/** How much is chosen, with all that folders hold. */
export interface ArchiveSize {
  files: number;
  bytes: number;
}

/** The files of what somebody has chosen, in their folders; none when there is more of them than allowed. */
export function archivedFiles(
  service: Service,
  accountId: string,
  select: ReadSelection,
  fits: (size: ArchiveSize) => boolean,
): { size: ArchiveSize; files: ArchivedFile[] } {
  return service.database.transaction(() => {
    const act = beginAct(service, accountId);
    choose(service, act, select, 'library');
    leaveToFolders(service, act);
    chooseContents(service, act, 'library');
    const size = sizeOf(service, act);
    const files = fits(size) ? nameFiles(service, act) : [];
    forgetAct(service, act);
    return { size, files };
  });
}

const sizeRow = v.object({ files: v.number(), bytes: v.number() });

/** The paths of files that nobody takes along, as a list for a query. */
const leftOut = (service: Service): string =>
  JSON.stringify(artifactKinds(service).flatMap(({ onlyForWriters = [] }) => onlyForWriters));

function sizeOf(service: Service, { id }: Act): ArchiveSize {
  const { sql } = service.database;
  const row = sql.get`SELECT count(*) AS files, coalesce(sum(size), 0) AS bytes
    FROM library_act_items i CROSS JOIN artifact_files f INDEXED BY artifact_files_of_today
      ON artifact_id = i.id
    WHERE act_id = ${id} AND type = 'artifact' AND to_version IS NULL
      AND path NOT IN (SELECT value FROM json_each(${leftOut(service)}))`;
  return v.parse(sizeRow, row);
}

const folderRows = v.array(
  v.object({ id: v.string(), name: v.string(), within: v.nullable(v.string()) }),
);
const fileRows = v.array(
  v.object({
    id: v.string(),
    title: v.string(),
    within: v.nullable(v.string()),
    changedAt: v.number(),
    path: v.string(),
    sha256: v.string(),
    size: v.number(),
    /** How many files the artefact has. */
    count: v.number(),
  }),
);

function nameFiles(service: Service, { id: actId }: Act): ArchivedFile[] {
  const { sql } = service.database;
  const nameIn = uniqueNames();
  const folders = sql.all`SELECT f.id, name, iif(goes_with IS NULL, NULL, folder_id) AS within
    FROM library_act_items i JOIN folders f USING (id)
    WHERE act_id = ${actId} AND type = 'folder' ORDER BY name_key, f.id`;
  const folderOf = new Map(v.parse(folderRows, folders).map((folder) => [folder.id, folder]));
  /** By the id of a folder, or of an artefact with several files, which name each other. */
  const paths = new Map<string, string>();
  const pathOf = (id: string | null): string => {
    const folder = id === null ? undefined : folderOf.get(id);
    if (!folder) return '';
    const path =
      paths.get(folder.id) ?? `${nameIn(pathOf(folder.within), fileNameOf(folder.name))}/`;
    paths.set(folder.id, path);
    return path;
  };

  const files = sql.all`SELECT a.id, title, iif(goes_with IS NULL, NULL, i.folder_id) AS within,
      updated_at AS changedAt, path, sha256, f.size, count(*) OVER (PARTITION BY a.id) AS count
    FROM library_act_items i CROSS JOIN artifacts a USING (id)
      CROSS JOIN artifact_files f INDEXED BY artifact_files_of_today ON artifact_id = a.id
    WHERE act_id = ${actId} AND type = 'artifact' AND to_version IS NULL
      AND path NOT IN (SELECT value FROM json_each(${leftOut(service)}))
    ORDER BY title_key, a.id, path`;
  return v.parse(fileRows, files).map(({ id, title, within, path, count, ...file }) => {
    const folder = pathOf(within);
    if (count === 1) return { ...file, name: nameIn(folder, nameOfFile({ title }, { path })) };
    const own = paths.get(id) ?? `${nameIn(folder, fileNameOf(title))}/`;
    paths.set(id, own);
    return { ...file, name: own + path };
  });
}

/** Gives each name once in its folder, also where capitals make no difference: "Plan", "plan (2)". */
function uniqueNames(): (folder: string, name: string) => string {
  const taken = new Set<string>();
  return (folder, name) => {
    const [, stem = name, ending = ''] = /^(.+?)(\.[^. ]{1,10})?$/.exec(name) ?? [];
    let path = folder + name;
    const isTaken = () => taken.has(path.normalize('NFC').toLowerCase());
    for (let count = 2; isTaken(); count += 1) path = `${folder}${stem} (${count})${ending}`;
    taken.add(path.normalize('NFC').toLowerCase());
    return path;
  };
}
