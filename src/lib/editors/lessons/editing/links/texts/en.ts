import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonLinks: {
    collabLink: 'Link for writing together',
    collabLinkHint: 'For people with whom the lesson is shared. Others don’t find it.',
    invite: 'Share with somebody…',
    publicShareLinks: 'Public links',
    linkPermission: 'What the link allows',
    may: { viewer: 'Read', commenter: 'Comment', editor: 'Edit' },
    given: {
      viewer: 'Reading',
      commenter: 'Comments',
      editor: 'Editing',
      suggester: 'Suggestions',
    },
    create: 'Create a link',
    creating: 'Creating…',
    sharesLoadFailed: 'The links could not be loaded.',
    publicLink: 'Public link',
    copy: 'Copy',
    copied: 'Copied',
    revoke: 'End the link',
  },
});
