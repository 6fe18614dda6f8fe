import { nextCursorOf, pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { AllowedHost, Outside } from '#lib/bridge/wire/outsideHosts.ts';
import {
  readArtifact,
  readArtifactManifest,
  readArtifactVersion,
  type RestoreResult,
  type WireArtifact,
  type WritingState,
} from './records.ts';

interface AssetOfVersion {
  artifactId: string;
  relPath: string;
  version?: number | null;
}

/** Refused with "head_moved" when somebody has changed it since. */
interface Restore {
  artifactId: string;
  version: number;
  expectedHead: number;
}

const ofArtifact = ({ artifactId }: { artifactId: string }) => ({
  artifactId: bareArtifactId(artifactId),
});

type DataUrlAnswer = { ok: true; dataUrl: string } | { ok: false; error: string };

export const artifactRoutes = {
  'artifact:get': route<{ artifactId: string; threadId?: string }, WireArtifact>()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId',
    params: ofArtifact,
    query: ({ threadId }) => ({ threadId }),
    transform: readArtifact,
  }),
  'artifact:rename': route<{ artifactId: string; title: string }, WireArtifact>()({
    method: 'PATCH',
    address: '/v1/library-artifacts/:artifactId',
    params: ofArtifact,
    body: ({ title }) => ({ title }),
    transform: readArtifact,
  }),
  'artifact:listVersions': route<{ artifactId: string }, readonly object[]>()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/versions',
    params: ofArtifact,
    transform: (versions) => versions.map(readArtifactVersion),
  }),
  'artifact:restore': route<Restore, RestoreResult>()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/restore',
    params: ofArtifact,
    body: ({ version, expectedHead }) => ({ version, expectedHead }),
  }),
  'artifact:readAssetDataUrl': route<AssetOfVersion, DataUrlAnswer>()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/asset/:relPath{.+}',
    params: ({ artifactId, relPath }) => ({ artifactId: bareArtifactId(artifactId), relPath }),
    query: ({ version }) => ({ encode: 'dataurl', ...(version && { version }) }),
  }),
  'artifact:manifest': route<{ artifactId: string; version?: number | null }, object>()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/manifest',
    params: ofArtifact,
    query: ({ version }) => ({ ...(version && { version }) }),
    transform: readArtifactManifest,
  }),
};

interface WireThreadArtifacts {
  /** Made in the conversation, the newest first. */
  artifacts: readonly WireArtifact[];
  /** Made elsewhere, and brought along. */
  brought: readonly WireArtifact[];
  /** How many were made there, on whatever page. */
  total: number;
}

/** Files of a conversation that are artefacts too. */
export interface FileArtifacts {
  items: readonly { path: string; artifactId: ArtifactId }[];
  /** What a run has not finished. */
  unfinished: readonly { artifactId: ArtifactId; title: string; writing: WritingState }[];
}

export const threadArtifactRoutes = {
  'thread:artifacts': route<{ threadId: string } & PageQuery, WireThreadArtifacts>()({
    method: 'GET',
    address: '/v1/thread/:threadId/artifacts',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      const { artifacts, brought, total } = res;
      return {
        artifacts: artifacts.map(readArtifact),
        brought: brought.map(readArtifact),
        total,
        next: nextCursorOf(headers?.link),
      };
    },
  }),
  'thread:fileArtifacts': route<{ threadId: string }, FileArtifacts>()({
    method: 'GET',
    address: '/v1/thread/:threadId/file-artifacts',
  }),
};

/** Where a page posts a person's token, so that the service leads them on. */
export interface HandOff {
  action: string;
  token: string;
  to: string;
  lang: string;
}

interface AllowedHosts {
  hosts: readonly AllowedHost[];
}

export const webPageRoutes = {
  /** Makes a page of an HTML file of a conversation; asked again, it is the same one. */
  'thread:openPage': route<{ threadId: string; relPath: string }, { artifactId: ArtifactId }>()({
    method: 'POST',
    address: '/v1/thread/:threadId/files/open-page',
    body: ({ relPath }) => ({ relPath }),
  }),
  /** The other hosts that a web page may load from, for everybody who looks at it. */
  'artifact:allowedHosts': route<{ artifactId: string }, AllowedHosts>()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/hosts',
    params: ofArtifact,
  }),
  'artifact:allowHosts': route<{ artifactId: string; outside: readonly Outside[] }, AllowedHosts>()(
    {
      method: 'POST',
      address: '/v1/library-artifacts/:artifactId/hosts',
      params: ofArtifact,
      body: ({ outside }) => ({ outside }),
    },
  ),
  'artifact:takeBackHost': route<{ artifactId: string; host: string }, AllowedHosts>()({
    method: 'DELETE',
    address: '/v1/library-artifacts/:artifactId/hosts/:host',
    params: ({ artifactId, host }) => ({ artifactId: bareArtifactId(artifactId), host }),
  }),
  'artifact:handOff': route<{ artifactId: string }, HandOff>()({
    method: 'GET',
    address: '/v1/artifact/:artifactId/hand-off',
    params: ofArtifact,
  }),
};

/** A 3D scene that is computed elsewhere for one person. */
export interface StreamedSession {
  state: 'starting' | 'ready' | 'stopped' | 'failed';
  /** The address of the socket over which page and scene find each other. */
  signalling: string;
}

export const streamRoutes = {
  'unreal:session': route<{ sessionId: string }, StreamedSession>()({
    method: 'GET',
    address: '/v1/unreal/:sessionId',
    notFoundAsNull: true,
  }),
};
