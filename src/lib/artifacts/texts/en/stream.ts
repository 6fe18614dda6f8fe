import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/stream.ts';

export default translationOf<typeof french>()({
  unreal: {
    panelTitle: '3D scene',
    state: {
      starting: 'Starting…',
      ready: 'Live',
      stopped: 'Ended',
      failed: 'Failed',
    },
    connecting: 'Connecting to the scene',
    play: 'Enter the scene',
    lost: 'The connection to the scene was lost.',
    help: 'Drag to look around, or click and use the arrow keys.',
    stoppedText: 'This scene has ended. Ask your agent to open it again.',
    failedText: 'This scene couldn’t start. Ask your agent to try again.',
    none: 'When an agent opens a 3D scene in this conversation, it shows here.',
  },
});
