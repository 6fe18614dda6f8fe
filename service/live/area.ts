import type { Area } from '../area/area.ts';
import { iso } from '../common/clock.ts';
import type { Service } from '../common/service.ts';
import { answerStream, type FrameStream } from './stream.ts';

/** Everything that happens in an account, told to its open pages as it happens. */
export const liveArea: Area = {
  routes(app, service) {
    app.get('/v1/events', (c) => {
      const { id } = c.get('account');
      return answerStream(c, service, (stream, lastId) => tellEvents(service, id, stream, lastId));
    });
  },
};

function tellEvents(
  { events, clock, handedIn }: Service,
  accountId: string,
  stream: FrameStream,
  lastEventId: string | null,
): void {
  let position = lastEventId === null ? events.position() : readPosition(lastEventId);
  // The first frame only repeats the page's own position: when the connection breaks right after
  // it, the page still asks for what it missed.
  const tells = handedIn.flatMap((area) => area.tells ?? []);
  stream.send('live.ready', { tells, at: iso(clock.now()) }, String(position));
  tell();
  stream.onEnd(events.onNoted(accountId, tell));

  function tell() {
    const news = events.after(accountId, position);
    if (!news) {
      position = events.position();
      stream.send('resync', {}, String(position));
      return;
    }
    for (const { id, type, data } of news) {
      stream.send(type, data, String(id));
      position = id;
    }
  }
}

/** What is no id of ours counts as one that is no longer held. */
function readPosition(id: string): number {
  return /^\d{1,15}$/.test(id) ? Number(id) : -1;
}
