import * as v from 'valibot';
import { threadHref } from '#lib/core/routes/threads.ts';
import { tool } from '../area/tool.ts';
import { openSession } from './sessions.ts';

export const sceneTools = {
  unreal_scene: tool({
    does: 'Opens a 3D scene for the person, and answers its address.',
    // There is one scene only, whatever somebody asks for.
    played: true,
    args: v.object({}),
    act: ({ service, run: { accountId, threadId } }) => ({
      ok: true,
      output: `${threadHref(threadId)}/unreal/${openSession(service, accountId, threadId)}`,
    }),
  }),
};
