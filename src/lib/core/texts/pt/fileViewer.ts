import type { fileViewer as french } from '../fr/fileViewer.ts';
import { translationOf } from '../dictionary.ts';

export const fileViewer = translationOf<typeof french>()({
  audioUnplayable: 'Este som não pode ser reproduzido aqui.',
});
