import type { ExportFormat } from '#lib/area/kinds.ts';
import { WHOLE_HEADER } from '#lib/bridge/wire/deckFiles.ts';
import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { artifactKindOf } from './kinds.ts';

export type { ExportFormat };

/** In the order of menus. */
export const exportFormatsOf = (kind: string): readonly ExportFormat[] =>
  artifactKindOf(kind)?.exports ?? [];

/** What “Download” alone means. */
export const primaryDownloadOf = (kind: string) => artifactKindOf(kind)?.download ?? null;

/** As what one travels by mail; null for what cannot. */
export const mailRouteOfKind = primaryDownloadOf;

export const exportGroupOf = (kind: string) => artifactKindOf(kind)?.exportGroup ?? 'others';

/** Why the service exports nothing: it cannot read the content. */
export const EXPORT_UNREADABLE = 'artifact_content_unreadable';

/** For answers that name no file. */
const EXPORT_FILE_NAMES: Readonly<Record<ExportFormat, string>> = {
  scorm2004: 'export-scorm2004.zip',
  scorm12: 'export-scorm12.zip',
  cmi5: 'export-cmi5.zip',
  html_standalone: 'export-web.zip',
  html_single_file: 'export.html',
  pptx: 'presentation.pptx',
  dvo: 'presentation.dvo',
};

export class ExportRefused extends Error {
  override name = 'ExportRefused';
  readonly status: number;
  readonly reason: string | null;

  constructor(status: number, reason: string | null) {
    super(`export refused (HTTP ${status})`);
    this.status = status;
    this.reason = reason;
  }
}

export function exportUrl(
  id: ArtifactId,
  format?: ExportFormat | null,
  version?: number | null,
): string {
  const artifact = encodeURIComponent(id);
  const isStored = format === 'dvo';
  const address = isStored
    ? `/v1/library-artifacts/${artifact}/asset/current/presentation.dvo`
    : `/v1/artifacts/${artifact}/export`;
  const query = new URLSearchParams();
  if (format && !isStored) query.set('format', format);
  if (version) query.set('version', String(version));
  return query.size > 0 ? `${address}?${query}` : address;
}

/** Fetches an export and hands it to the browser as a file; throws `ExportRefused`. */
export async function downloadExport(
  id: ArtifactId,
  format?: ExportFormat | null,
  version?: number | null,
): Promise<void> {
  const answer = await fetch(exportUrl(id, format, version), {
    credentials: 'same-origin',
    ...(format === 'dvo' && { headers: { [WHOLE_HEADER]: '1' } }),
  });
  if (!answer.ok) {
    const { reason } = Object(jsonIn(await answer.text().catch(() => '')));
    throw new ExportRefused(answer.status, typeof reason === 'string' ? reason : null);
  }
  const named = fileNameIn(answer.headers.get('content-disposition') ?? '');
  const data = await answer.blob();
  downloadBytes(data, named || (format ? EXPORT_FILE_NAMES[format] : 'export'), data.type);
}

/** Names with accents stand there in letters that a header can hold. */
function fileNameIn(disposition: string): string | undefined {
  const [, spelled] = /filename\*=UTF-8''([^;]*)/i.exec(disposition) ?? [];
  return spelled ? decodeURIComponent(spelled) : /filename="?([^"]*)/.exec(disposition)?.[1];
}

/** What to tell of a failed export. */
export function exportErrorKind(error: unknown): 'unsaved' | 'unreadable' | 'failed' {
  if (error instanceof Error && error.name === 'DeckNotStored') return 'unsaved';
  const isUnreadable = error instanceof ExportRefused && error.reason === EXPORT_UNREADABLE;
  return isUnreadable ? 'unreadable' : 'failed';
}
