import type { Hono } from 'hono';
import {
  FLOW_EMBED_DOC,
  FLOW_EMBED_SAMPLE,
  FLOW_EMBED_TOKEN,
} from '#lib/bridge/wire/flowEmbedSample.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { findArtifact, makeArtifact } from '../artifacts/artifacts.ts';
import { keepContent } from '../common/contents.ts';
import { notFound, problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { roomsOf } from './rooms/rooms.ts';
import { letIn, ticketOf } from './rooms/serveRooms.ts';

/**
 * The room of the page /flow-embed-test, which nobody has to sign in for: only a service that is started with `--faults` has
 * it, from the first visit on.
 */
export function mountTestRelay(app: Hono<Env>, service: Service): void {
  app.get('/ws/:doc', (c) => {
    const rooms = roomsOf(service);
    if (!rooms || c.req.param('doc') !== FLOW_EMBED_DOC) return problem(c, notFound('room'));
    if (ticketOf(c) !== FLOW_EMBED_TOKEN) return problem(c, refuse(401, 'This is not its token.'));
    if (!findArtifact(service, FLOW_EMBED_DOC)) begin(service);
    const access = {
      permission: 'editor',
      canWrite: true,
      canComment: true,
      canSuggest: true,
    } as const;
    const by = { accountId: '', session: '' };
    return letIn(c, service, rooms, {
      ...access,
      ...by,
      artifactId: FLOW_EMBED_DOC,
      doc: FLOW_EMBED_DOC,
    });
  });
}

function begin(service: Service): void {
  const { flow } = FLOW_EMBED_SAMPLE;
  const bytes = Buffer.from(JSON.stringify(flow));
  makeArtifact(service, {
    id: FLOW_EMBED_DOC,
    ownerId: null,
    kind: 'dvf',
    title: flow.title,
    files: [{ path: LESSON_FILE, sha256: keepContent(service, bytes), size: bytes.length }],
    metadata: { primaryFile: LESSON_FILE },
  });
}
