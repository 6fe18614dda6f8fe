import type { fileViewer as french } from '../fr/fileViewer.ts';
import { translationOf } from '../dictionary.ts';

export const fileViewer = translationOf<typeof french>()({
  audioUnplayable: 'This sound can’t be played here.',
});
