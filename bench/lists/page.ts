import '@dovrane/ui/styles.css';
import { mount } from 'svelte';
import SampleObjectList from '../../ui/src/lists/SampleObjectList.svelte';
import { watchTasks } from '../live/watchTasks.ts';

const settled = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));

/** Scrolls through a list, faster and faster, and gives the longest task meanwhile. */
export async function scrollThrough(rows: number): Promise<number> {
  mount(SampleObjectList, { target: document.body, props: { count: rows, line: 'one' } });
  await settled(1_000);
  const { scrollHeight } = document.documentElement;
  const longestTask = watchTasks();
  for (let top = 0, step = 40; top < scrollHeight; top += step, step *= 1.02) {
    scrollTo(0, top);
    await frame();
  }
  await settled(200);
  return longestTask();
}

/** Chooses every row of the list and gives the longest task that this takes. */
export async function chooseAll(): Promise<number> {
  scrollTo(0, 0);
  await settled(500);
  const longestTask = watchTasks();
  document.querySelector<HTMLElement>('.ol-head input')?.click();
  await settled(500);
  return longestTask();
}
