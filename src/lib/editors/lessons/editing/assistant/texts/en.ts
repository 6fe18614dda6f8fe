import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonAssistant: {
    assistantFlow: 'What can I write for you?',
    assistantHint: 'Ask for questions on this section, for example, or for a simpler text.',
    assistantAsk: 'Ask the assistant',
    assistantOffline: 'The assistant isn’t available',
    assistantEmptyReply: 'Done, with nothing to add.',
    assistantFailed: '(error of the assistant)',
    send: 'Send',
    conversation: 'Open the conversation',
    asks: 'The assistant waits for your answer in the conversation.',
    writing: 'The assistant is at work…',
  },
});
