import * as v from 'valibot';
import { collabRoutes, type AccessMember } from '#lib/collab/channels.ts';
import { accessTo, readersOf } from '../../artifacts/access.ts';
import { reachable } from '../../artifacts/assets.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound } from '../../common/refusal.ts';
import { nameOf } from './comments.ts';

/** Whom somebody can mention. */
export const memberChannels = answerChannels(collabRoutes, {
  'access:members': endpoint({
    query: v.object({ targetType: v.literal('artifact'), targetId: v.string() }),
    handle({ service, account, query: { targetId } }) {
      const found = reachable(service, account.id, targetId);
      if (!found) return notFound('artefact');
      const { artifact } = found;
      const members = readersOf(service, artifact).flatMap((id): AccessMember[] => {
        const person = nameOf(service, id);
        const access = accessTo(artifact, id);
        if (!person || !access) return [];
        const permission = access.canWrite ? 'write' : access.canComment ? 'comment' : 'read';
        return [{ ...person, permission: id === artifact.ownerId ? 'owner' : permission }];
      });
      return reply(members);
    },
  }),
});
