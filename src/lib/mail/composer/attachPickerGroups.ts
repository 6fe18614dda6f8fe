import { extensionOf } from '@dovrane/ui/files/fileName.ts';
import { exportGroupOf, mailRouteOfKind } from '#lib/artifacts/exports.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { filterByTitle } from '#lib/core/filterByTitle.ts';

export type Attachable = Pick<
  ArtifactRecord,
  'artifactId' | 'kind' | 'title' | 'createdAt' | 'updatedAt' | 'mainFile'
>;

/** What something of the library becomes as an attachment. */
export const LIBRARY_FORMAT_KEYS = {
  formatPdf: 'compose.dovrane.formatPdf',
  formatWord: 'compose.dovrane.formatWord',
  formatPowerPoint: 'compose.dovrane.formatPowerPoint',
  formatExcel: 'compose.dovrane.formatExcel',
  formatPage: 'compose.dovrane.formatPage',
  formatZip: 'compose.dovrane.formatZip',
  formatDocument: 'compose.dovrane.formatDocument',
  formatDocumentExt: 'compose.dovrane.formatDocumentExt',
  formatImage: 'compose.dovrane.formatImage',
  formatImageExt: 'compose.dovrane.formatImageExt',
  formatVideo: 'compose.dovrane.formatVideo',
  formatVideoExt: 'compose.dovrane.formatVideoExt',
  formatAudio: 'compose.dovrane.formatAudio',
  formatAudioExt: 'compose.dovrane.formatAudioExt',
} as const;

interface AttachFormat {
  name: keyof typeof LIBRARY_FORMAT_KEYS;
  /** Empty when the file has none. */
  ext: string;
}

export interface AttachRow {
  id: string;
  title: string;
  /** In epoch milliseconds. */
  time: number;
  route: ReturnType<typeof mailRouteOfKind>;
  /** Null for what cannot go by mail. */
  format: AttachFormat | null;
}

const GROUPS = [
  { group: 'documents', titleKey: 'compose.dovrane.groupDocuments' },
  { group: 'decks', titleKey: 'compose.dovrane.groupDecks' },
  { group: 'others', titleKey: 'compose.dovrane.groupOthers' },
] as const;

export interface AttachGroup {
  group: (typeof GROUPS)[number]['group'];
  titleKey: (typeof GROUPS)[number]['titleKey'];
  rows: AttachRow[];
}

/** What can be attached, the newest first, as far as the titles have every word of the query. */
export function attachPickerGroups(artifacts: readonly Attachable[], query: string): AttachGroup[] {
  const found = filterByTitle(artifacts, query)
    .map((artifact) => ({ ...rowOf(artifact), group: exportGroupOf(artifact.kind) }))
    .toSorted((one, other) => other.time - one.time);
  return GROUPS.map(({ group, titleKey }) => ({
    group,
    titleKey,
    rows: found.filter((row) => row.group === group),
  })).filter(({ rows }) => rows.length > 0);
}

function rowOf({ artifactId: id, title, updatedAt, createdAt, kind, mainFile }: Attachable) {
  const route = mailRouteOfKind(kind);
  const ext = extensionOf(mainFile?.relPath ?? '');
  return { id, title, time: updatedAt ?? createdAt, route, format: formatOf(kind, route, ext) };
}

function formatOf(kind: string, route: AttachRow['route'], ext: string): AttachFormat | null {
  if (route === null) return null;
  if (route !== 'file') return { name: MADE[route], ext: '' };
  const known = OFFICE.get(ext);
  if (known) return { name: known, ext };
  const name = MEDIA.get(kind) ?? 'formatDocument';
  return { name: ext ? `${name}Ext` : name, ext: ext.toUpperCase() };
}

const MADE = { pptx: 'formatPowerPoint', web_package: 'formatZip', page: 'formatPage' } as const;

const OFFICE = new Map<string, AttachFormat['name']>([
  ['pdf', 'formatPdf'],
  ['doc', 'formatWord'],
  ['docx', 'formatWord'],
  ['xls', 'formatExcel'],
  ['xlsx', 'formatExcel'],
  ['ppt', 'formatPowerPoint'],
  ['pptx', 'formatPowerPoint'],
]);

const MEDIA = new Map<string, 'formatImage' | 'formatVideo' | 'formatAudio'>([
  ['image', 'formatImage'],
  ['video', 'formatVideo'],
  ['audio', 'formatAudio'],
]);
