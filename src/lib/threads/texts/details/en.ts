import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  threadDetails: {
    close: 'Close the details',
    work: 'Work',
    files: 'Files',
    artifacts: 'Documents',
    artifactsUnread: 'The documents couldn’t be read.',
    brought: 'Brought here',
    moreArtifacts: 'Show more documents',
    show: 'Show',
    empty: 'There is nothing to show here yet.',
    unkept: '{{n}} {{n:file wasn’t|files weren’t}} kept in this conversation.',
    tasksUnread: 'The agents’ work couldn’t be read.',
    filesUnread: 'The files couldn’t be read.',
    state: {
      running: 'Running',
      queued: 'Waiting',
      done: 'Done',
      failed: 'Failed',
      stopped: 'Stopped',
    },
    ended: {
      done: '{{n}} done',
      failed: '{{n}} failed',
      stopped: '{{n}} stopped',
    },
    watch: 'See what {{name}} does',
    stop: 'Stop',
    stopNow: 'Stop this work',
    stopping: 'Stopping',
    exitCode: 'The command ended with code {{n}}.',
    find: 'Find a file',
    clear: 'Clear the search',
    none: 'No file has this name.',
    more: 'Show more files',
  },
});
