/** Fetches a part of the client once and keeps it; after a failure, the next call fetches it again. */
export function fetchedOnce<Part>(fetch: () => Promise<Part>): () => Promise<Part> {
  let part: Promise<Part> | undefined;
  return () => {
    part ??= fetch().catch((failure: unknown) => {
      part = undefined;
      throw failure;
    });
    return part;
  };
}
