import type { Service } from '../common/service.ts';
import type { FrameStream } from '../live/stream.ts';
import { endFrame, framesAfter, newestFrame, type RunLog } from './runLog.ts';
import { isActive, type Run } from './runs.ts';
import { openText } from './writing.ts';

/**
 * Tells a run as it goes on: from after the id when the page names one. Without an id it begins
 * with the open text so far; what came before that stands in the thread's history.
 */
export function tellRun(
  service: Service,
  log: RunLog,
  run: Run,
  stream: FrameStream,
  lastEventId: string | null,
): void {
  let position = lastEventId !== null && /^\d{1,15}$/.test(lastEventId) ? Number(lastEventId) : -1;
  if (position === -1) {
    position = newestFrame(service, run.id);
    const text = openText(run, service.clock.now());
    // Without a text the first frame only carries the place from which a lost connection goes on, and
    // whether the page has missed anything.
    stream.send(text ? 'delta' : 'position', text ?? { isStart: position === 0 }, String(position));
  }
  // An ended run tells its end to everybody who asks. What was told of it later stands in the history.
  if (!isActive(run)) position = Math.min(position, endFrame(service, run.id) - 1);
  tell();
  stream.onEnd(log.onTold(run.id, tell));

  function tell() {
    for (const { id, name, data } of framesAfter(service, run.id, position)) {
      stream.send(name, data, String(id));
      position = id;
      if (name === 'end') return stream.end();
    }
  }
}
