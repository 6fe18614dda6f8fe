import * as v from 'valibot';
import { webPageRoutes } from '#lib/artifacts/channels.ts';
import { MOST_OUTSIDE, outsideSchema } from '#lib/bridge/wire/outsideHosts.ts';
import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import { artifactFor } from '../artifacts/handedFiles.ts';
import { reachable } from '../artifacts/assets.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse } from '../common/refusal.ts';
import { isFilePath } from '../threads/threadFiles.ts';
import { threads } from '../threads/threads.ts';
import { allowHosts } from './allowedHosts.ts';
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
  'artifact:allowHosts': endpoint({
    body: v.object({ outside: v.pipe(v.array(outsideSchema), v.maxLength(MOST_OUTSIDE)) }),
    handle({ service, account, params: { artifactId }, body: { outside } }) {
      const found = reachable(service, account.id, artifactId);
      if (!found) return notFound('artefact');
      const { artifact, access } = found;
      if (!access.canWrite) return refuse(403, 'You may read this, and not change it.');
      return reply({ hosts: allowHosts(service, artifact, outside) });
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
