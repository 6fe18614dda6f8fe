import {
  AssetReadError,
  isPageHidden,
  readAssetWriteReply,
  useKeepalive,
  type AssetWriteReply,
} from '#lib/bridge/saving/assetWrite.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import type { Engine } from '#lib/bridge/wire/engineVersions.ts';
import { toBase64 } from '#lib/core/base64.ts';
import { checkEngineOutdated, engineHeader } from './engineHeader.ts';
import {
  credentialedFetch,
  sameOriginFetch,
  SessionExpiredError,
  signedTicketFor,
} from './syncTickets.ts';
import { TICKET_REFUSED, type RoomGrant } from './ticketBroker.ts';

export interface AssetWriteOptions {
  /** Other versions that may stand there: earlier saves of the same text, whose answers were lost. */
  orOver?: readonly string[];
  /** Refused when there is such a file already. */
  createOnly?: boolean;
  /** What stands there now stays among the versions for good. */
  keepsBefore?: boolean;
  /** It only goes among the versions, for good: what stands there stays. */
  isAside?: boolean;
  /** The room that the contents come from: one that has begun anew refuses them. */
  roomEpoch?: number;
}

/** The files of one artefact, as its editor reads and writes them. */
export interface AssetStore {
  mediaUrl(path: string): string;
  /** Null for a file that is not there. */
  readAsset(path: string): Promise<Uint8Array<ArrayBuffer> | null>;
  /** Rejects only when there is no answer. `leaving`: the page may be gone at any moment. */
  writeAsset(
    path: string,
    bytes: Uint8Array,
    etag?: string | null,
    leaving?: boolean,
    options?: AssetWriteOptions,
  ): Promise<AssetWriteReply>;
  /** Gives a place to bytes that the service has already: films are not sent as text. */
  placeAsset(path: string, sha256: string): Promise<AssetWriteReply>;
  syncToken(): Promise<(RoomGrant & { ticket: string }) | null>;
}

export interface AssetStoreOptions {
  apiBase?: string;
  engine?: Engine;
  mediaUrl?: (path: string) => string;
  /** An older one, which is only read. */
  version?: number | null;
}

interface Sending {
  headers?: Record<string, string> | undefined;
  keepalive?: boolean;
}

export function webAssetStore(
  artifactId: string,
  { apiBase = '', engine, mediaUrl, version }: AssetStoreOptions = {},
): AssetStore {
  const base = apiBase.replace(/\/+$/, '');
  const addressOf = (path: string) =>
    base + fillAddress('/v1/library-artifacts/:id/asset/:path{.+}', { id: artifactId, path });
  const readFrom = (path: string) => addressOf(path) + (version ? `?version=${version}` : '');
  const write = async (
    path: string,
    text: string,
    { headers, keepalive = false }: Sending = {},
  ) => {
    const answer = await credentialedFetch(addressOf(path), {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json', ...engineHeader(engine), ...headers },
      keepalive,
      body: bodyOf(text),
    });
    const { status } = answer;
    const reply = await readAssetWriteReply(answer);
    checkEngineOutdated(status, { reason: reply.reason });
    return { status, ...reply };
  };
  return {
    mediaUrl: mediaUrl ?? readFrom,
    async readAsset(path) {
      const answer = await sameOriginFetch(readFrom(path));
      if (answer.status === 401 || answer.status === 403) throw new SessionExpiredError();
      if (answer.status === 404) return null;
      if (!answer.ok) throw new AssetReadError(answer.status, path);
      return new Uint8Array(await answer.arrayBuffer());
    },
    async writeAsset(path, bytes, etag, leaving = false, options = {}) {
      const { createOnly, orOver = [], ...told } = options;
      const text = JSON.stringify({ contentBase64: toBase64(bytes), ...told });
      const onlyNew = createOnly ? { 'If-None-Match': '*' } : undefined;
      return write(path, text, {
        headers: etag ? { 'If-Match': [etag, ...orOver].map(quoteEtag).join(', ') } : onlyNew,
        keepalive: useKeepalive(leaving, isPageHidden(), text.length),
      });
    },
    placeAsset: (path, sha256) => write(path, JSON.stringify({ sha256 })),
    async syncToken() {
      // Nobody writes in an older version.
      if (version) return null;
      const ticket = await signedTicketFor(artifactId, engine);
      return ticket === TICKET_REFUSED ? null : ticket;
    },
  };
}

/** Texts are copied while the page waits; a blob of many megabytes is read beside it. */
const bodyOf = (text: string) => (text.length > 1_000_000 ? new Blob([text]) : text);
