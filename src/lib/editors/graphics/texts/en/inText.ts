import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/inText.ts';

export default translationOf<typeof french>()({
  canvas: {
    inText: {
      badLink: 'This address leads nowhere.',
      openLink: 'Open the link',
      ownColour: 'Colour of the whole text',
      fold: 'Fold',
      unfold: 'Unfold',
      mixed: 'Mixed',
      commands: {
        h1: 'Heading 1',
        h2: 'Heading 2',
        h3: 'Heading 3',
        bullet: 'Bulleted list',
        numbered: 'Numbered list',
        divider: 'Divider',
        code: 'Inline code',
        link: 'Link',
        wordcount: 'Word count',
        outline: 'Document outline',
        exportMd: 'Export as Markdown',
      },
    },
  },
});
