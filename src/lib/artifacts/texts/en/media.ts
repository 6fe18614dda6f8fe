import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/media.ts';

export default translationOf<typeof french>()({
  media: {
    read: 'Read the text',
    follow: 'Follow along',
    transcript: 'What is said',
    captionsLabel: 'Captions',
    credit: 'Author and rights',
    creditSource: 'Source',
    creditModified: 'Modified',
    aiGenerated: 'Made by AI',
  },
  artifactPage: { editAnnotate: 'Draw and write on this picture' },
  artifactPanel: {
    noImage: 'This picture has no file.',
    noVideo: 'This video has no file.',
    noModel3d: 'This model has no file.',
    workspaceLabel: 'Working folder',
    model3dUnsupportedCompression: 'This model is compressed in a way that can’t be shown here.',
    model3dLoadFailed: 'This model couldn’t be opened.',
  },
});
