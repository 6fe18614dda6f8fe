import { route } from '#lib/bridge/channels/route.ts';

export type {
  KnowledgeBase,
  KnowledgeBasesPage,
  KnowledgeSource,
  KnowledgeSourcesPage,
  KnowledgeState,
  Passage,
  SourceError,
  SourceStatus,
} from './records.ts';
export { KNOWLEDGE_STATES, passageSchema, SOURCE_ERRORS, SOURCE_STATUSES } from './records.ts';

interface NewSource {
  baseId: string;
  name: string;
  mimeType: string;
  sizeBytes: number;
}

/** Where the bytes of a file go. */
export interface UploadTicket {
  uploadUrl: string;
  headers: Record<string, string>;
  sourceId: string;
}

interface OfSource {
  baseId: string;
  sourceId: string;
}

const ticketBody = ({ name, mimeType, sizeBytes }: NewSource) => ({ name, mimeType, sizeBytes });

/** The only addresses that `knowledge:get` reads. */
const READS =
  /^\/v1\/(?:knowledge-bases(?:\/[^/?]+(?:\/sources)?)?|projects\/[^/?]+\/knowledge-base)(?:\?|$)/;

export const knowledgeRoutes = {
  'knowledge:get': route<{ path: string }, unknown>()({
    method: 'GET',
    address: '/v1/knowledge-bases',
    path({ path }) {
      if (!READS.test(path)) throw new Error('knowledge:get reads knowledge bases alone');
      return path;
    },
    enveloped: true,
  }),
  /** Makes it when the project has none. */
  'projectKnowledge:ensure': route<{ projectId: string }, { id: string }>()({
    method: 'POST',
    address: '/v1/projects/:projectId/knowledge-base',
  }),
  'knowledgeSource:upload': route<NewSource, UploadTicket>()({
    method: 'POST',
    address: '/v1/knowledge-bases/:baseId/sources',
    body: ticketBody,
  }),
  /** What stood there before stays until the new one has been read. */
  'knowledgeSource:replace': route<NewSource & OfSource, UploadTicket>()({
    method: 'PUT',
    address: '/v1/knowledge-bases/:baseId/sources/:sourceId',
    body: ticketBody,
  }),
  'knowledgeSource:complete': route<OfSource, object>()({
    method: 'POST',
    address: '/v1/knowledge-bases/:baseId/sources/:sourceId/complete',
  }),
  'knowledgeSource:remove': route<OfSource, object>()({
    method: 'DELETE',
    address: '/v1/knowledge-bases/:baseId/sources/:sourceId',
  }),
};
