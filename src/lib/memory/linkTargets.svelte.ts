import { findMemoryByName } from './memoryClient.svelte.ts';

/** The place of a memory, and a name that stands in its text. */
const keyOf = (projectId: string | null, name: string) => `${projectId ?? ''}::${name}`;

/** Where the links in texts lead; each name is looked up once for as long as the page is open. */
export class LinkTargets {
  #ids = $state.raw<ReadonlyMap<string, string | null>>(new Map());

  /** Null when no memory has the name; undefined while that is not known. */
  idOf(projectId: string | null, name: string): string | null | undefined {
    return this.#ids.get(keyOf(projectId, name));
  }

  /** Answers how to give up: what is found later is forgotten. */
  lookUp(names: readonly string[], projectId: string | null): () => void {
    let wanted = true;
    const find = async (key: string, name: string) => {
      // After a failure it leads nowhere until the page is opened again.
      const found = await findMemoryByName(name, projectId).catch(() => null);
      if (wanted) this.#ids = new Map(this.#ids).set(key, found?.id ?? null);
    };
    for (const name of names) {
      const key = keyOf(projectId, name);
      if (name !== '' && !this.#ids.has(key)) void find(key, name);
    }
    return () => (wanted = false);
  }
}
