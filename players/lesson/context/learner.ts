import { getContext, setContext } from 'svelte';

/** Who learns, where the application around a player knows it. */
export interface Learner {
  readonly id: string;
  readonly name: string;
}

const KEY = 'dovrane.lesson.learner';

export const provideLearner = (learner: Learner): void => {
  setContext(KEY, learner);
};

export const getLearner = (): Learner | undefined => getContext<Learner | undefined>(KEY);
