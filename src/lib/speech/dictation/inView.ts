import { dictation } from '../dictation.svelte.ts';
import { endDictation } from './dictate.ts';

/** Long enough for the page of another conversation to open. */
const UNSEEN_MS = 5_000;

let views = 0;

/** Called by what shows that a dictation goes on; answers how to say that it is gone. Nobody is recorded unseen. */
export function showsDictation(): () => void {
  views += 1;
  return () => {
    views -= 1;
    setTimeout(() => {
      if (views === 0 && dictation.state === 'recording') void endDictation();
    }, UNSEEN_MS);
  };
}
