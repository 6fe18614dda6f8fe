import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonReview: {
    added: 'Added',
    deleted: 'Deleted',
    replaced: 'Replaced',
    parted: 'Parted',
    notRecorded: 'What is changed in here is not tracked.',
    goto: 'Go to this change',
    suggest: 'Suggest',
    suggested: 'Suggestion',
    placeGone: 'The place of this suggestion is gone',
    insteadOf: 'Instead of “{{words}}”',
    putHere: 'Add here',
    oneBlock: 'Choose words of a single paragraph.',

    discussion: 'Discussion',
    notificationsN: 'Notifications: {{n}}',
    noMessage: 'No message yet',
    discussionHint: 'Everybody who opens this lesson to write it reads what is said here.',
    onlyRead: 'Only those who may write the lesson take part in its discussion.',
    message: 'Message',
    writeMessage: 'Write to the others…',
    send: 'Send',
  },
});
