import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'That folder no longer exists. Choose another one.',
  imgGenerated: 'Drew',
  imgGenerating: 'Drawing',
  imgGenerationFailed: 'Couldn’t draw',
  imgNotRun: 'Didn’t draw',
  imgPendingRetry: 'Hasn’t finished drawing',
  openImage: 'Open the image',
  imgEdit: 'Edit the image',
});
