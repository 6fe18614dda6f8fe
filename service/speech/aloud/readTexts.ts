import type { ReadsAloud } from '../../area/readAloud.ts';
import type { Voice } from '../voice/voice.ts';
import { joinWavs, secondsOf } from '../wav.ts';
import { spokenParts } from './spokenParts.ts';

/** Each text is said by itself, so that it is known when the next one begins. */
export const readTexts =
  (voice: Voice): ReadsAloud =>
  async (texts, likely, left) => {
    const sounds: Uint8Array[] = [];
    for (const text of texts) {
      const sound = await voice.speak(spokenParts(text, likely), left);
      if (!sound) return undefined;
      sounds.push(sound);
    }
    const seconds = sounds.map(secondsOf);
    return { sound: joinWavs(sounds.filter((_, at) => seconds[at])), seconds };
  };
