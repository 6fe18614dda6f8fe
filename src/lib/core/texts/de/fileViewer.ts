import type { fileViewer as french } from '../fr/fileViewer.ts';
import { translationOf } from '../dictionary.ts';

export const fileViewer = translationOf<typeof french>()({
  audioUnplayable: 'Dieser Ton lässt sich hier nicht abspielen.',
});
