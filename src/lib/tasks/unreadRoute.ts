import { route } from '#lib/bridge/channels/route.ts';

export interface UnreadResults {
  count: number;
}

/** Every page asks how much is unread, and needs none of the other channels. */
export const unreadRoutes = {
  'scheduler:unread': route<object, UnreadResults>()({
    method: 'GET',
    address: '/v1/schedules/unread',
  }),
};
