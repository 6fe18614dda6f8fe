import '@dovrane/ui/styles.css';
import { flushSync, mount, unmount } from 'svelte';
import { watchTasks } from '../live/watchTasks.ts';
import Messages from './Messages.svelte';
import { mixedText } from './texts.ts';

/** Draws messages, and then their finished markup in one go; both with the layout, in milliseconds. */
export async function drawMessages(count: number): Promise<{ drawn: number; markup: number }> {
  const messages = Array.from({ length: count }, (_, index) => mixedText(index));
  const target = newColumn();
  let component = {};
  const drawn = time(target, () => {
    component = mount(Messages, { target, props: { messages } });
    flushSync();
  });
  // The framework's marks are no part of the finished markup.
  const finished = target.innerHTML.replaceAll(/<!--.*?-->/g, '');
  await unmount(component);
  target.remove();

  const copy = newColumn();
  const markup = time(copy, () => (copy.innerHTML = finished));
  copy.remove();
  return { drawn, markup };
}

/** Lets an answer that is long already go on, and gives the longest task meanwhile. */
export async function growAnswer(
  length: number,
  perSecond: number,
  seconds: number,
): Promise<number> {
  let text = '';
  for (let index = 0; text.length < length; index += 1) text += `${mixedText(index)}\n\n`;
  const answer = mount(Messages, { target: newColumn(), props: { messages: [text] } });
  flushSync();
  await new Promise((resolve) => setTimeout(resolve, 500));

  const longestTask = watchTasks();
  const start = performance.now();
  for (let written = 0; written < perSecond * seconds; written += 1) {
    const due = start + (written * 1000) / perSecond;
    await new Promise((resolve) => setTimeout(resolve, due - performance.now()));
    answer.append(text.slice(written * 15, (written + 1) * 15));
  }
  return longestTask();
}

function newColumn(): HTMLElement {
  const column = document.createElement('div');
  column.style.width = '45rem';
  document.body.append(column);
  return column;
}

function time(element: HTMLElement, draw: () => void): number {
  const start = performance.now();
  draw();
  element.getBoundingClientRect();
  return performance.now() - start;
}
