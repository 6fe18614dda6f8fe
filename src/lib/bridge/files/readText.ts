import * as v from 'valibot';
import { decodeText, type TextEncoding } from '#lib/core/files/decodeText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { fillAddress } from '../channels/address.ts';
import type { ApiClient } from '../api/webApiClient.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import { failureMessage } from '../failures/failure.ts';
import { isIgnoredWorkspacePath } from '../wire/workspaceFiles.ts';
import { sandboxRelative } from '../wire/workspacePaths.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';
import { notKept, threadFileFailure, type ThreadFileFailure } from './threadFileFailure.ts';

/** The text of a file. Written back, it is the same file only when it is whole, and UTF-8. */
export interface ReadText {
  ok: true;
  /** A byte-order mark of UTF-8 stands at its beginning, as in the file. */
  content: string;
  /** How many bytes were read. */
  bytes: number;
  /** When it was last written, in epoch milliseconds; 0 where that is not known. */
  mtimeMs: number;
  /** Only the beginning of a long one was read. */
  truncated: boolean;
  encoding: TextEncoding;
  /** Names this version of the file, for a write that stands on it. */
  etag?: string;
}

export type FileReadResult = ReadText | ThreadFileFailure;

type Client = Pick<ApiClient, 'get'>;

export async function readThreadFileText(
  client: Client,
  threadId: string,
  path: string,
): Promise<FileReadResult> {
  if (isIgnoredWorkspacePath(sandboxRelative(path))) return notKept();
  const { err, res } = await client.get(threadFileAssetPath(threadId, path, '?encode=dataurl'));
  return err ? threadFileFailure(err) : textIn(res, 'data-url malformée');
}

/** The same of a file of an artefact. */
export async function readArtifactText(
  client: Client,
  artifactId: string,
  path: string,
): Promise<FileReadResult> {
  const place = '/v1/library-artifacts/:artifactId/asset/:path{.+}';
  const { err, res } = await client.get(
    `${fillAddress(place, { artifactId, path })}?encode=dataurl`,
  );
  return err
    ? { ok: false, error: toBridgeError(err).message }
    : textIn(res, translate('bridge.malformedDataUrl'));
}

const answerSchema = v.object({
  ok: v.literal(true),
  dataUrl: v.string(),
  truncated: v.optional(v.boolean(), false),
  etag: v.optional(v.string()),
});

function textIn(answer: unknown, malformed: string): FileReadResult {
  const read = v.safeParse(answerSchema, answer);
  if (!read.success) {
    const error: unknown = Object(answer).error;
    return { ok: false, error: typeof error === 'string' ? error : 'read_failed' };
  }
  const { dataUrl, truncated, etag } = read.output;
  const comma = dataUrl.indexOf(',');
  if (comma < 0) return { ok: false, error: malformed };
  try {
    const bytes = bytesOfBase64(dataUrl.slice(comma + 1));
    const decoded = decodeText(bytes, { cut: truncated });
    if (!decoded) return { ok: false, error: 'no text' };
    const { text, encoding, marked } = decoded;
    return {
      ok: true,
      content: marked && encoding === 'utf-8' ? `\uFEFF${text}` : text,
      bytes: bytes.length,
      mtimeMs: 0,
      truncated,
      encoding,
      ...(etag !== undefined && { etag }),
    };
  } catch (failure) {
    return { ok: false, error: failureMessage(failure) };
  }
}

function bytesOfBase64(text: string): Uint8Array {
  const letters = atob(text);
  const bytes = new Uint8Array(letters.length);
  for (let place = 0; place < letters.length; place += 1) bytes[place] = letters.charCodeAt(place);
  return bytes;
}
