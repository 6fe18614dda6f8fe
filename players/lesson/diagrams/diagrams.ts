import type { Mermaid } from 'mermaid';
import { getContext, setContext } from 'svelte';

/** What draws diagrams. It is far larger than a player, so each host says where it comes from once a lesson has one. */
export type Diagrams = Pick<Mermaid, 'render' | 'initialize'>;
export type FetchDiagrams = () => Promise<Diagrams>;

const KEY = 'dovrane.lesson.diagrams';

export const provideDiagrams = (fetchDiagrams: FetchDiagrams): void => {
  setContext(KEY, fetchDiagrams);
};

export const getDiagrams = (): FetchDiagrams | undefined =>
  getContext<FetchDiagrams | undefined>(KEY);
