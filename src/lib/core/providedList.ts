type Provider = () => readonly unknown[];

let current: Provider | null = null;

/** Takes the place of the provider before it. Answers how to withdraw this one, and only this one. */
export function registerProvider(provider: Provider): () => void {
  current = provider;
  return () => {
    if (current === provider) current = null;
  };
}

/** What the registered provider lists at the moment. */
export function providedList(): readonly unknown[] {
  return current?.() ?? [];
}
