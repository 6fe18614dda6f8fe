/** Browsers can refuse even to name their storage. Players then go on from memory. */
const reached = (name: 'localStorage' | 'sessionStorage'): Storage | null => {
  try {
    return window[name];
  } catch {
    return null;
  }
};

export const localStore = (): Storage | null => reached('localStorage');
export const sessionStore = (): Storage | null => reached('sessionStorage');

/** Nothing as well when it can't be read. */
export function readStored(storage: Storage | null, key: string): string | null {
  try {
    return storage?.getItem(key) ?? null;
  } catch {
    return null;
  }
}

/** A full or refused storage is no reason to stop playing. */
export function writeStored(storage: Storage | null, key: string, value: string): void {
  try {
    storage?.setItem(key, value);
  } catch {
    // What was to be kept is still there for as long as the page lives.
  }
}
