import * as v from 'valibot';
import { connectorRoutes } from '#lib/settings/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { openSeal } from '../settings/seal.ts';
import { connectedTools } from './connectedTools.ts';
import { Connections } from './connections.ts';
import { recordOf } from './connectors.ts';

/** Tools of others, which a person connects by the address of their server. No agent can do that. */
export const connectorsArea: Area = {
  open(service) {
    const connections = new Connections(service, openSeal(service.folder));
    return {
      ownTools: connectedTools(service, connections),
      channels: channels(connections),
      stop: () => connections.end(),
    };
  },
};

const channels = (connections: Connections) =>
  answerChannels(connectorRoutes, {
    'connector:list': endpoint({
      handle({ account }) {
        const all = connections.list(account.id);
        // Nobody waits for a slow one: what is new is told to the page.
        for (const one of all) void connections.lookAt(account.id, one);
        return reply({ items: all.map(recordOf) });
      },
    }),
    'connector:connect': endpoint({
      body: v.object({
        address: v.pipe(v.string(), v.maxLength(4000)),
        key: v.optional(v.pipe(v.string(), v.trim())),
      }),
      async handle({ account, body: { address, key } }) {
        const connected = await connections.connect(account.id, { address, key: key || null });
        return connected.ok ? reply(recordOf(connected), { status: 201 }) : connected;
      },
    }),
    'connector:disconnect': endpoint({
      handle({ account, params: { id } }) {
        const removed = connections.disconnect(account.id, id);
        return removed.ok ? reply({ removed: true }) : removed;
      },
    }),
  });
