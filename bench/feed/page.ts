import { mount } from 'svelte';
import { DrawnFeed } from '#lib/runs/feed/drawnFeed.svelte.ts';
import { watchTasks } from '../live/watchTasks.ts';
import { context, view } from './context.ts';
import Feed from './Feed.svelte';
import { longRun } from './longRun.ts';

export interface FollowedRun {
  drawsPerFrame: number;
  longestTaskMs: number;
}

/** Follows a run that tells so many events a second, for so many seconds. */
export async function followRun(perSecond: number, seconds: number): Promise<FollowedRun> {
  const drawn = new DrawnFeed(context, view);
  let draws = 0;
  let frames = 0;
  mount(Feed, { target: document.body, props: { drawn, ondraw: () => (draws += 1) } });
  const count = () => {
    frames += 1;
    requestAnimationFrame(count);
  };
  requestAnimationFrame(count);

  const longestTask = watchTasks();
  const events = longRun(true);
  const start = performance.now();
  for (let told = 0; told < perSecond * seconds;) {
    await new Promise((resolve) => setTimeout(resolve, 1));
    const due = ((performance.now() - start) / 1000) * perSecond;
    for (; told < due; told += 1) {
      const { value } = events.next();
      if (value) drawn.feed.hear(value);
    }
  }
  return { drawsPerFrame: draws / frames, longestTaskMs: longestTask() };
}
