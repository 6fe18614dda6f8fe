import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/drafts.ts';

export default translationOf<typeof french>()({
  activity: {
    draftAlreadyLeft: 'The mail has already left.',
    draftCancel: 'Don’t send',
    draftConversation: 'Original message',
    draftDiscarded: 'The draft is in the bin.',
    draftFailedTitle: 'There is a problem with this mail',
    draftFormerAuthor: 'This person has left',
    draftLeavesSoon: 'The mail leaves in a few seconds.',
    draftLeaving: 'Sending…',
    draftNeedsRecipient: 'address needed',
    draftOriginalUnread: 'The original message couldn’t be read.',
    draftRestore: 'Restore',
    draftSendingIn: 'Leaves in {{n}} s',
    draftSendInterrupted:
      'Sending was interrupted, and the mail may have left. Look among your sent mails before you try again.',
    draftSendRefused: 'The mail server refused this mail.',
    draftSendUnavailable: 'The mailbox can’t be reached. The mail has not left.',
    draftSent: 'Sent',
    sendIsOwners: 'Only the owner of the draft can send it: {{owner}}',
  },
  compose: {
    connectMailbox: 'Open the settings',
    draftSaved: 'Draft saved',
    draftSaving: 'Saving…',
    editingElsewhere: 'You are writing this mail in a window.',
    forwarded: '---------- Forwarded message ----------',
    largeSendConsent: 'This mailbox can’t send mails of this size yet. Allow it, then try again.',
    largeSendConsentAction: 'Allow large mails',
    noMailbox: 'To write mails, connect a mailbox first.',
    openFailed: 'The editor couldn’t be opened.',
    originalUnread: 'The original message couldn’t be read. Your answer would leave without it.',
    popOut: 'Write in a window',
    showHere: 'Show it here',
    wrote: 'On {{when}}, {{who}} wrote:',
    wroteOnce: '{{who}} wrote:',
  },
});
