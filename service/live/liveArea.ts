import type { LiveEventType } from '#lib/bridge/live/liveEvents.ts';
import { iso } from '../common/clock.ts';
import type { Area, Service } from '../common/service.ts';
import { answerStream, type FrameStream } from './stream.ts';

/** The live events that this service notes; for the others, pages ask now and then. */
export const TELLS: readonly LiveEventType[] = [
  'thread.message',
  'thread.run',
  'thread.changed',
  'thread.updated',
  'thread.menu',
  'project.changed',
  'settings.changed',
  'notification.created',
  'notification.status',
];

/** Everything that happens in an account, told to its open pages as it happens. */
export const liveArea: Area = {
  open: (service) => ({
    routes(app) {
      app.get('/v1/events', (c) => {
        const { id } = c.get('account');
        return answerStream(c, service, (stream, lastId) =>
          tellEvents(service, id, stream, lastId),
        );
      });
    },
  }),
};

function tellEvents(
  { events, clock }: Service,
  accountId: string,
  stream: FrameStream,
  lastEventId: string | null,
): void {
  let position = lastEventId === null ? events.position() : readPosition(lastEventId);
  // The first frame only repeats the page's own position: when the connection breaks right after
  // it, the page still asks for what it missed.
  stream.send('live.ready', { tells: TELLS, at: iso(clock.now()) }, String(position));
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
