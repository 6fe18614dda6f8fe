import { todayRoutes } from '#lib/today/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { dayListOf } from './dayList.ts';

/** What the day asks for, gathered from whoever knows it. */
export const todayArea: Area = {
  channels: answerChannels(todayRoutes, {
    'today:list': endpoint({
      handle: ({ service, account }) => reply(dayListOf(service, account.id)),
    }),
  }),
};
