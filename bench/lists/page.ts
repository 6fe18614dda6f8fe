import '@dovrane/ui/styles.css';
import { mount } from 'svelte';
import SampleObjectList from '../../ui/src/lists/SampleObjectList.svelte';

const FRAMES = 300;

const settled = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));

/** Scrolls through a list in five seconds, and gives how many tasks took over 50 ms meanwhile. */
export async function scrollThrough(rows: number): Promise<number> {
  mount(SampleObjectList, { target: document.body, props: { count: rows, line: 'one' } });
  await settled(1_000);
  const { scrollHeight } = document.documentElement;
  return longTasksOf(async () => {
    for (let drawn = 1; drawn <= FRAMES; drawn += 1) {
      scrollTo(0, (scrollHeight * drawn) / FRAMES);
      await frame();
    }
  });
}

/** Chooses every row of the list, and gives how many tasks took over 50 ms for it. */
export async function chooseAll(): Promise<number> {
  scrollTo(0, 0);
  await settled(500);
  return longTasksOf(async () => {
    document.querySelector<HTMLElement>('.ol-head input')?.click();
  });
}

/** The browser itself tells of every task above 50 ms. */
async function longTasksOf(work: () => Promise<void>): Promise<number> {
  let count = 0;
  const tasks = new PerformanceObserver((list) => (count += list.getEntries().length));
  tasks.observe({ type: 'longtask' });
  await work();
  await settled(500);
  tasks.disconnect();
  return count;
}
