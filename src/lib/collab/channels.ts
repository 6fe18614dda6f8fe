import { route } from '#lib/bridge/channels/route.ts';

/** Somebody who can reach an artefact, and so can be mentioned there. */
export interface AccessMember {
  id: string;
  name: string;
  permission: 'owner' | 'write' | 'comment' | 'read';
}

export const collabRoutes = {
  'access:members': route<{ targetType: 'artifact'; targetId: string }, AccessMember[]>()({
    method: 'GET',
    address: '/v1/access/members',
    query: ({ targetType, targetId }) => ({ targetType, targetId }),
    enveloped: true,
  }),
};
