import { onDestroy } from 'svelte';
import type { LessonAnswer } from './openLesson.ts';

/** Follows what is to be opened. What was opened last stays until the next one is there; what comes too late is let go. */
export function openedLesson(open: () => Promise<LessonAnswer>): {
  readonly answer: LessonAnswer | undefined;
} {
  let answer = $state.raw<LessonAnswer>();
  const letGo = (one: LessonAnswer | undefined) => {
    if (one?.ok) one.close();
  };
  let held: LessonAnswer | undefined;
  $effect(() => {
    let isLeft = false;
    const load = async () => {
      const found = await open();
      if (isLeft) return letGo(found);
      letGo(held);
      answer = held = found;
    };
    void load();
    return () => {
      isLeft = true;
    };
  });
  onDestroy(() => letGo(held));
  return {
    get answer() {
      return answer;
    },
  };
}
