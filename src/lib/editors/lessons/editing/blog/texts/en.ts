import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonBlog: {
    title: 'Publish on the blog',
    name: 'Title',
    address: 'Address',
    addressHint: 'Give translations of a post the same address.',
    language: 'Language',
    summary: 'Summary',
    summaryHint: 'For search engines',
    tags: 'Keywords',
    tagsHint: 'Separated by commas',
    picture: 'Picture above the text',
    pictureNumber: 'Picture {{number}}',
    publish: 'Publish',
    published: 'Published',
    everybody: 'Everybody can read the post at this address.',
    copy: 'Copy the address',
    copied: 'Address copied',
    read: 'Read the post',
    left: 'The blog can’t show: {{blocks}}.',
    isPublished: 'Published in this language already',
    takeDown: 'Take off the blog',
    nothing:
      'There is nothing to publish: the lesson has no heading, paragraph, picture, quote, list, callout or code.',
    notConverted: 'A block has an unexpected format.',
    onlyAdmins: 'Only administrators of the blog can publish.',
    taken: 'Another post has this address already.',
  },
});
