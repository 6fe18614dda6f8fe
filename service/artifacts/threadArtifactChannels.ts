import * as v from 'valibot';
import { threadArtifactRoutes } from '#lib/artifacts/channels.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { listPosition, pageQuery } from '../common/paging.ts';
import { notFound } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';
import { accessTo } from './access.ts';
import { findArtifact, type Artifact } from './artifacts.ts';
import { linksOf } from './linkedFiles.ts';
import { recordOf } from './serveArtifacts.ts';
import { artifactsBroughtInto, artifactsMadeIn, countArtifactsMadeIn } from './threadArtifacts.ts';

/** The artefacts of a conversation. */
export const threadArtifactChannels = answerChannels(threadArtifactRoutes, {
  'thread:artifacts': endpoint({
    query: v.object({ ...pageQuery(50, 500), after: v.optional(listPosition, '0') }),
    handle({ service, account, params: { threadId }, query: { limit, after: start } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const place = { accountId: account.id, threadId };
      const made = artifactsMadeIn(service, place, { limit, start });
      const total = countArtifactsMadeIn(service, place);
      const end = start + made.length;
      const brought = start === 0 ? artifactsBroughtInto(service, place) : [];
      const answer = {
        artifacts: recordsOf(service, made, account.id),
        brought: recordsOf(service, brought, account.id),
        total,
      };
      return reply(answer, { next: end < total ? String(end) : undefined });
    },
  }),
  'thread:fileArtifacts': endpoint({
    handle({ service, account, params: { threadId } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const place = { accountId: account.id, threadId };
      const items = linksOf(service, place)
        .filter(({ artifactId }) => findArtifact(service, artifactId)?.deletedAt === null)
        .map(({ path, artifactId }) => ({ path, artifactId }));
      const unfinished = artifactsMadeIn(service, place).flatMap(({ id, title, writing }) =>
        writing ? [{ artifactId: id, title, writing }] : [],
      );
      return reply({ items, unfinished });
    },
  }),
});

function recordsOf(service: Service, artifacts: readonly Artifact[], accountId: string) {
  return artifacts.flatMap((artifact) => {
    const access = accessTo(service, artifact, accountId);
    return access ? [recordOf(service, { artifact, access }, accountId)] : [];
  });
}
