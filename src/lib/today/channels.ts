import { route } from '#lib/bridge/channels/route.ts';

/** What a day asks for: cards, a test, or something of a goal's track. */
export type DayItemKind = 'cards' | 'test' | 'habit' | 'step' | 'measure' | 'piece' | 'training';

export interface DayItem {
  /** Stays the same once it is done. */
  key: string;
  kind: DayItemKind;
  when: 'overdue' | 'today' | 'week' | 'done';
  /** The name of the track, or of the test; none for the cards of all other decks. */
  name?: string;
  /** A calendar day. */
  due?: string;
  goalId?: string;
  trackId?: string;
  /** The step or piece of the track. */
  itemId?: string;
  /** The test. */
  checkpointId?: string;
  /** How many cards wait, or were answered. */
  count?: number;
  /** How long it takes, as far as somebody can know. */
  minutes?: number;
}

export interface DayList {
  /** The day in the person's own zone. */
  day: string;
  items: DayItem[];
}

export const todayRoutes = {
  'today:list': route<object, DayList>()({
    method: 'GET',
    address: '/v1/today',
    enveloped: true,
  }),
};
