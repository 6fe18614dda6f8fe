import { writeZip } from '@dovrane/engines/office/zip.ts';
import type { Service } from '../../common/service.ts';
import { part } from '../../common/sqlPart.ts';
import { projects } from '../../projects/projects.ts';
import { OPEN, selectMemories } from '../memories.ts';
import { writeMemoryText, writeSections } from './memoryText.ts';

export const EXPORT_FORMATS = ['markdown-files', 'by-scope'] as const;
export type ExportFormat = (typeof EXPORT_FORMATS)[number];

/** All memories that hold, as text files: one for each, or one for each place. */
export function exportFile(
  service: Service,
  accountId: string,
  format: ExportFormat,
): Uint8Array<ArrayBuffer> {
  const memories = selectMemories(
    service,
    part`WHERE account_id = ${accountId} AND ${OPEN} ORDER BY project_id, name`,
  );
  const places = Map.groupBy(memories, ({ projectId }) => projectId);
  const taken = new Set<string>();
  const files = Array.from(places, ([projectId, own]) => {
    const project = projectId ? projects.find(service, accountId, projectId) : undefined;
    const about = project && { id: project.id, name: project.data.name };
    const place = freeName(project?.data.name ?? 'memories', taken);
    const texts = own.map((one) => ({ name: one.name, text: writeMemoryText(one, about) }));
    if (format === 'by-scope') return [{ name: `${place}.md`, text: writeSections(texts) }];
    const folder = project ? `${place}/` : '';
    return texts.map(({ name, text }) => ({ name: `${folder}${name}.md`, text }));
  });
  return writeZip(
    files.flat().map(({ name, text }) => ({ name, content: { bytes: Buffer.from(text) } })),
  );
}

/** A name that every computer takes, and no other file has. */
function freeName(name: string, taken: Set<string>): string {
  const plain = name.replace(/[\p{Cc}\\/:*?"<>|]+/gu, '-').replace(/^[. ]+|[. ]+$/g, '') || '-';
  let free = plain;
  for (let n = 2; taken.has(free.toLowerCase()); n += 1) free = `${plain} (${n})`;
  taken.add(free.toLowerCase());
  return free;
}
