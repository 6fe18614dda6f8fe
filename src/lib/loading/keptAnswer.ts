import { isReconnectReady, isTold, onLive } from '#lib/bridge/live/hub.ts';
import type { LiveEventType } from '#lib/bridge/live/liveEvents.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';

/** What pages ask for time and again, and what is read anew only once something has touched it. */
export interface KeptAnswer<Answer> {
  /** `asOf` is what the answer hangs on beside events, such as the day. */
  read(bridge: RouteBridge, asOf?: string): Promise<Answer>;
  /** For a change that no event tells. */
  forget(): void;
}

/** Keeps an answer until one of these live events comes. While nobody tells them, it is read each time. */
export function keptAnswer<Answer>(
  touchedBy: readonly LiveEventType[],
  ask: (bridge: RouteBridge) => Promise<Answer>,
): KeptAnswer<Answer> {
  let held: { answer: Promise<Answer>; asOf: string } | undefined;
  let follows = false;
  const forget = () => (held = undefined);

  return {
    forget,
    read(bridge, asOf = '') {
      if (!follows) {
        onLive([...touchedBy, 'resync'], forget);
        onLive('live.ready', (event) => isReconnectReady(event) && forget());
        follows = true;
      }
      if (held?.asOf === asOf && touchedBy.every(isTold)) return held.answer;
      const reading = { answer: ask(bridge), asOf };
      held = reading;
      reading.answer.catch(() => {
        if (held === reading) forget();
      });
      return reading.answer;
    },
  };
}
