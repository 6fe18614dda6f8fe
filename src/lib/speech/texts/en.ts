import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    dictation: {
      asking: 'Allow the microphone',
      listening: 'Listening',
      elsewhere: 'Dictation for another conversation',
      writing: 'Writing down what you said…',
      fault: {
        refused:
          'The microphone is blocked. Allow it for this page in your browser, then try again.',
        noMicrophone: 'No microphone can be used. Connect one, then try again.',
        unheard: 'Nothing was heard. Check your microphone, then speak a little longer.',
        cut: 'One passage was too long: its end was not written down.',
        lost: 'Part of what you said could not be written down. It is missing where you see […].',
      },
    },
  },
  media: {
    transcribe: {
      tooLong: 'The sound is longer than {{minutes}} minutes.',
      noAudio: 'Nobody can be heard speaking in it.',
      unavailable: 'Speech can’t be written down at the moment. Try again later.',
      failed: 'The sound couldn’t be written down.',
    },
  },
});
