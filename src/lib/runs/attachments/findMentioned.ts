import * as v from 'valibot';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { PushedFile } from '#lib/bridge/wire/workspaceFiles.ts';
import {
  resolveMentionedFiles,
  type FoundFile,
  type Mentions,
  type StoredFile,
} from './mentionedFiles.ts';

interface Asked {
  threadId: string;
  mentions: Mentions;
  /** The places of what is shown with the answer already. */
  shown: readonly string[];
  /** What the run of the answer gave to the conversation: nobody has to be asked for it. */
  pushed: readonly PushedFile[];
  /** Whether the service may be asked for the others. */
  asks: boolean;
}

/**
 * The files that an answer names, where its run gave them or the service knows them. `isSure` is false
 * when the service was not or could not be asked for all of them.
 */
export async function findMentioned({
  threadId,
  mentions,
  shown,
  pushed,
  asks,
}: Asked): Promise<{ files: FoundFile[]; isSure: boolean }> {
  let isSure = true;
  async function ask<Schema extends v.GenericSchema>(
    schema: Schema,
    channel: string,
    payload: Record<string, string>,
  ): Promise<v.InferOutput<Schema> | undefined> {
    const asked = asks && hasBridge() ? getBridge().invoke(channel, payload) : undefined;
    const { success, output } = v.safeParse(schema, await asked?.catch(() => undefined));
    isSure &&= success;
    return success ? output : undefined;
  }

  const files = await resolveMentionedFiles(mentions, shown, {
    async byPath(path) {
      const file = pushed.find(({ relPath }) => relPath === path);
      if (file) return storedFileOf(file);
      const state = await ask(existsSchema, 'file:exists', { threadId, path });
      return state?.exists ? { path, bytes: state.bytes } : undefined;
    },
    async byName(basename) {
      const file = pushed.findLast((one) => isCalled(one, basename));
      if (file) return storedFileOf(file);
      const answer = await ask(foundSchema, 'file:resolveByName', { threadId, basename });
      return answer?.found ? answer : undefined;
    },
  });
  return { files, isSure };
}

const existsSchema = v.object({ ok: v.literal(true), exists: v.boolean(), bytes: v.number() });
const foundSchema = v.variant('found', [
  v.object({ ok: v.literal(true), found: v.literal(false) }),
  v.object({
    ok: v.literal(true),
    found: v.literal(true),
    path: v.string(),
    bytes: v.number(),
    mimeType: v.optional(v.string()),
  }),
]);

function storedFileOf({ relPath: path, sizeBytes: bytes, mimeType }: PushedFile): StoredFile {
  return { path, bytes, mimeType };
}

function isCalled({ relPath }: PushedFile, name: string): boolean {
  return relPath === name || relPath.endsWith(`/${name}`);
}
