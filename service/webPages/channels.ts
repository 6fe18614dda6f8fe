import * as v from 'valibot';
import { webPageRoutes } from '#lib/artifacts/channels.ts';
import { MOST_OUTSIDE, outsideSchema } from '#lib/bridge/wire/outsideHosts.ts';
import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import { artifactFor } from '../artifacts/handedFiles.ts';
import { reachable } from '../artifacts/assets.ts';
import type { Service } from '../common/service.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse } from '../common/refusal.ts';
import { isFilePath } from '../threads/threadFiles.ts';
import { threads } from '../threads/threads.ts';
import { allowedHosts, allowHosts, takeBackHost } from './allowedHosts.ts';
import { signHandOff } from './handOff.ts';

export const webPageChannels = answerChannels(webPageRoutes, {
  'thread:openPage': endpoint({
    body: v.object({ relPath: v.string() }),
    handle({ service, account, params: { threadId }, body: { relPath } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const place = { accountId: account.id, threadId };
      const author = { kind: 'person', id: account.id } as const;
      const isPage = isFilePath(relPath) && isHtmlFile(relPath);
      const artifact = isPage && artifactFor(service, place, relPath, author);
      return artifact ? reply({ artifactId: artifact.id }) : notFound('page');
    },
  }),
  'artifact:allowedHosts': endpoint({
    handle({ service, account, params: { artifactId } }) {
      const found = reachable(service, account.id, artifactId);
      return found
        ? reply({ hosts: allowedHosts(service, found.artifact.id) })
        : notFound('artefact');
    },
  }),
  'artifact:allowHosts': endpoint({
    body: v.object({ outside: v.pipe(v.array(outsideSchema), v.maxLength(MOST_OUTSIDE)) }),
    handle({ service, account, params: { artifactId }, body: { outside } }) {
      const found = writable(service, account.id, artifactId);
      if (!found.ok) return found;
      return reply({ hosts: allowHosts(service, found.artifact, outside) });
    },
  }),
  'artifact:takeBackHost': endpoint({
    handle({ service, account, params: { artifactId, host } }) {
      const found = writable(service, account.id, artifactId);
      if (!found.ok) return found;
      return reply({ hosts: takeBackHost(service, found.artifact, host) });
    },
  }),
  'artifact:handOff': endpoint({
    async handle({ service, account, params: { artifactId } }) {
      const found = reachable(service, account.id, artifactId);
      return found
        ? reply(await signHandOff(service, account, found.artifact.id))
        : notFound('artefact');
    },
  }),
});

function writable(service: Service, accountId: string, artifactId: string) {
  const found = reachable(service, accountId, artifactId);
  if (!found) return notFound('artefact');
  if (!found.access.canWrite) return refuse(403, 'You may read this, and not change it.');
  return { ok: true, artifact: found.artifact } as const;
}
