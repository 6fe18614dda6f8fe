import { sha256Hex } from '#lib/bridge/api/hex.ts';
import type { ManifestFile } from '#lib/artifacts/records.ts';
import { readWorkbook } from '../engine/workbookEngine.ts';
import { SheetSession, type SheetHost } from './sheetSession.svelte.ts';

export const workbookFileOf = (files: readonly Pick<ManifestFile, 'relPath'>[]): string | null =>
  files.find(({ relPath }) => /\.xlsx$/i.test(relPath))?.relPath ?? null;

export async function openSheets(
  host: SheetHost,
  files: readonly Pick<ManifestFile, 'relPath'>[],
): Promise<SheetSession> {
  const file = workbookFileOf(files);
  const bytes = file === null ? null : await host.transport.readAsset(file);
  if (file === null || !bytes) return new SheetSession(host, file ?? '', undefined);
  const book = await readWorkbook(bytes).catch(() => undefined);
  return new SheetSession(host, file, book && { bytes, book, etag: await sha256Hex(bytes) });
}
