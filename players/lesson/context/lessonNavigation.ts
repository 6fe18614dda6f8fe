import { getContext, setContext } from 'svelte';

/** The way on from the section that is being read. Blocks outside a player have none. */
export interface LessonNavigation {
  readonly hasNext: boolean;
  /** False while questions of this section have to be answered first; `next` then does nothing. */
  readonly mayGoOn: boolean;
  next(): void;
}

const KEY = 'dv-nav';

export const provideNavigation = (navigation: LessonNavigation): void => {
  setContext(KEY, navigation);
};

export const getNavigation = (): LessonNavigation | undefined =>
  getContext<LessonNavigation | undefined>(KEY);
