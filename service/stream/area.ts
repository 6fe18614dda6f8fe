import { upgradeWebSocket } from '@hono/node-server';
import { WebSocket } from 'ws';
import { streamRoutes } from '#lib/artifacts/channels.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { isSocketRequest } from '../common/guards.ts';
import { notFound, problem } from '../common/refusal.ts';
import { lighthouse } from './lighthouse.ts';
import { sceneTools } from './sceneTools.ts';
import { forgetSessions, stateOfSession } from './sessions.ts';
import { signal } from './signalling.ts';

export type StreamTools = typeof sceneTools;

const SIGNALLING = '/v1/unreal/:sessionId/signalling';

/** 3D scenes that are computed here, and shown to a person as a film that they steer. */
export const streamArea: Area = {
  channels: answerChannels(streamRoutes, {
    'unreal:session': endpoint({
      handle({ service, account, params, origin }) {
        const state = stateOfSession(service, account.id, params.sessionId);
        if (!state) return notFound('scene');
        return reply({
          state,
          signalling: origin.replace(/^http/, 'ws') + fillAddress(SIGNALLING, params),
        });
      },
    }),
  }),
  routes(app, service) {
    app.get(SIGNALLING, (c) => {
      const id = c.req.param('sessionId');
      const runs = stateOfSession(service, c.get('account').id, id) === 'ready';
      if (!runs || !isSocketRequest(c)) return problem(c, notFound('scene'));
      return upgradeWebSocket(c, {
        onOpen(_, { raw: socket }) {
          if (socket instanceof WebSocket) signal(socket, id);
        },
      });
    });
  },
  tools: sceneTools,
  examples: [lighthouse],
  goesWith: { thread: forgetSessions },
};
