import { metaOfFlow } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import { lessonInEntry } from '@dovrane/engines/lessons/flow/lesson.ts';
import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { PACKAGE_MANIFEST } from '@dovrane/engines/office/openDvPackage.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { LESSON_FILE, LESSON_RECORD } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { SessionExpiredError } from '#lib/collab/syncTickets.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';

export interface FlowDocument {
  flow: Stored;
  meta: ReturnType<typeof metaOfFlow>;
  /** Whether it was read from the record of all that was written, or from the lesson's own file. */
  from: 'record' | 'projection';
  /** Where that file lies. */
  entry: string;
  /** What a save writes over; null when it will be the first of its file. */
  etag: string | null;
  dvo?: Uint8Array;
}

export type FlowLoadFailure =
  | { reason: 'transport'; detail: string; expired: boolean }
  /** There is no file, or no lesson in it. */
  | { reason: 'unreadable' }
  | { reason: 'noLesson' };

interface LoadOptions {
  docId: string;
  fallbackTitle?: string | undefined;
  decodeRecord?: (record: Uint8Array) => Stored;
}

export type LoadedFlow = ({ ok: true } & FlowDocument) | ({ ok: false } & FlowLoadFailure);

/** A lesson as it is stored, whichever way its files lie. */
export async function loadFlowDocument(
  access: Pick<AssetStore, 'readAsset'>,
  { docId, fallbackTitle = '', decodeRecord }: LoadOptions,
): Promise<LoadedFlow> {
  let found: Awaited<ReturnType<typeof readEntry>>;
  try {
    found = await readEntry(access);
  } catch (error) {
    const detail = error instanceof Error ? error.message : String(error);
    return {
      ok: false,
      reason: 'transport',
      detail,
      expired: error instanceof SessionExpiredError,
    };
  }
  if (!found) return { ok: false, reason: 'unreadable' };
  const { entry, bytes } = found;
  const stored = lessonInEntry(jsonIn(new TextDecoder().decode(bytes)));
  if (!Array.isArray(stored['sections'])) return { ok: false, reason: 'noLesson' };
  const flow: Stored = {
    ...stored,
    id: textIn(stored['id']) || docId,
    title: textIn(stored['title']) || fallbackTitle,
  };
  const etag = entry === LESSON_FILE ? await sha256Hex(bytes) : null;
  const dvo = await readRecord(access);
  const written = dvo && decodeRecord && decoded(dvo, decodeRecord);
  return {
    ok: true,
    flow: written ?? flow,
    meta: metaOfFlow(flow),
    from: written ? 'record' : 'projection',
    entry,
    etag,
    ...(dvo && { dvo }),
  };
}

async function readEntry({ readAsset }: Pick<AssetStore, 'readAsset'>) {
  const usual = await readAsset(LESSON_FILE);
  if (usual) return { entry: LESSON_FILE, bytes: usual };
  const manifest = await readAsset(PACKAGE_MANIFEST);
  const named = manifest && recordIn(jsonIn(new TextDecoder().decode(manifest)))['entry'];
  const entry = textIn(named);
  const bytes = entry && entry !== LESSON_FILE ? await readAsset(entry) : null;
  return bytes ? { entry, bytes } : undefined;
}

/** Without it, the lesson's own file has everything that one reads. */
async function readRecord({ readAsset }: Pick<AssetStore, 'readAsset'>) {
  const record = await readAsset(LESSON_RECORD).catch((error: unknown) => {
    console.warn('[lessons] the record cannot be read, the file has to do:', error);
  });
  return record?.length ? record : undefined;
}

function decoded(record: Uint8Array, decode: (record: Uint8Array) => Stored): Stored | undefined {
  try {
    const flow = decode(record);
    return listIn(flow['sections']).length > 0 ? flow : undefined;
  } catch (error) {
    console.warn('[lessons] the record is damaged, the file has to do:', error);
    return undefined;
  }
}
