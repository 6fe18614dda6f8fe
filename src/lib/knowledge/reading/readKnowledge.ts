import * as v from 'valibot';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { jsonFetcher, type JsonReader } from '#lib/bridge/loads/jsonFetcher.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import {
  knowledgeBaseSchema,
  knowledgeSourcesPageSchema,
  type KnowledgeBase,
  type KnowledgeSource,
  type KnowledgeSourcesPage,
} from '../records.ts';
import { knowledgeBasePath, recentKnowledgeSourcesPath } from './paths.ts';

export type KnowledgeRead<Value> =
  | { ok: true; value: Value }
  /** Without a status, nothing could be read. */
  | { ok: false; status: number | null; retryAfter?: number };

/** For the desktop, where the shell has the connection. */
export const knowledgeBridgeFetch: JsonReader = async (path) => {
  try {
    const answer = await getBridge().invoke('knowledge:get', { path });
    if (answer.ok) return { status: 200, body: answer.data };
    return { status: answer.error.kind === 'not_found' ? 404 : 500, body: null };
  } catch {
    return null; // The same as a service that does not answer.
  }
};

/** What reads in this build; null where there is nothing to ask. */
export function knowledgeReader(fetch: typeof globalThis.fetch): JsonReader | null {
  if (isWebOrMobile) return jsonFetcher(fetch);
  return hasBridge() ? knowledgeBridgeFetch : null;
}

/** Anything but the record that was asked for is a failure. */
export async function readKnowledgeJson<Value>(
  pending: ReturnType<JsonReader>,
  schema: v.GenericSchema<unknown, Value>,
): Promise<KnowledgeRead<Value>> {
  const answer = await pending;
  if (!answer) return { ok: false, status: null };
  const { status, body, retryAfter } = answer;
  const read = status === 200 ? v.safeParse(schema, body) : undefined;
  if (read?.success) return { ok: true, value: read.output };
  return { ok: false, status, ...(retryAfter !== undefined && { retryAfter }) };
}

/** The most files that the service answers at once. */
export const LARGEST_SOURCES_PAGE = 100;

export async function readRecentSources(
  reader: JsonReader,
  baseId: string,
  n: number,
): Promise<KnowledgeRead<KnowledgeSourcesPage>> {
  const items = new Map<string, KnowledgeSource>();
  for (let start = 0; ; start += LARGEST_SOURCES_PAGE) {
    const limit = Math.min(LARGEST_SOURCES_PAGE, n - start);
    const path = recentKnowledgeSourcesPath(baseId, limit, start);
    const read = await readKnowledgeJson(reader(path), knowledgeSourcesPageSchema);
    if (!read.ok) return read;
    // A new file meanwhile moves the others on, so that one comes twice.
    for (const source of read.value.items) items.set(source.id, source);
    const { total } = read.value;
    const end = start + LARGEST_SOURCES_PAGE;
    if (end >= Math.min(n, total))
      return { ok: true, value: { items: [...items.values()], total } };
  }
}

/** A base with its `n` newest files. */
export async function readKnowledgeBase(
  reader: JsonReader,
  baseId: string,
  n: number,
): Promise<{ base: KnowledgeRead<KnowledgeBase>; sources: KnowledgeRead<KnowledgeSourcesPage> }> {
  const [base, sources] = await Promise.all([
    readKnowledgeJson(reader(knowledgeBasePath(baseId)), knowledgeBaseSchema),
    readRecentSources(reader, baseId, n),
  ]);
  return { base, sources };
}
