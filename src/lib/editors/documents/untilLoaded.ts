const RETRY_MS = 3000;

interface Waiting {
  isOver: () => boolean;
  /** It did not come at the first attempt. */
  onLate?: () => void;
}

/** Tries again until something has come; undefined when nobody waits for it any more. */
export async function untilLoaded<Loaded>(
  load: () => Promise<Loaded>,
  { isOver, onLate = () => {} }: Waiting,
): Promise<Loaded | undefined> {
  while (!isOver()) {
    try {
      const loaded = await load();
      return isOver() ? undefined : loaded;
    } catch (error) {
      console.warn('[document]', error instanceof Error ? error.message : error);
      onLate();
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
    }
  }
  return undefined;
}
