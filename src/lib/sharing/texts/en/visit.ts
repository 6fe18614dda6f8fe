import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/visit.ts';

export default translationOf<typeof french>()({
  invite: {
    title: 'Invitation',
    by: '{{who}} shares this with you',
    untitled: 'Untitled',
    openFolder: 'Open the folder',
    openArtifact: 'Open',
    notFound: 'This invitation doesn’t exist, or no longer does.',
    expired: 'This invitation has expired. Ask for a new one.',
    emailMismatch:
      'This invitation is for somebody else. Sign in with the address that received it.',
    emailUnverified: 'Your email address has to be confirmed first.',
    failed: 'The invitation couldn’t be opened. Try again.',
    reopen: 'That didn’t work. Open the invitation again from the email.',
    toShared: 'See what is shared with you',
    opening: 'Opening the invitation…',
  },
  sharedLink: {
    goneTitle: 'This link leads nowhere any more',
    goneBody: 'It has expired, or whoever made it has taken it back.',
    signInTitle: 'Sign in to open this link',
    signInBody: 'It is for people who have an account.',
    passwordTitle: 'This link is protected',
    password: 'Password',
    wrong: 'That isn’t the password.',
    waits: 'Too many attempts. You can try again in {{minutes}} min.',
    empty: 'There is nothing here yet.',
    noPreview: 'This file can’t be shown here.',
    toApp: 'Open in Dovrane',
  },
});
