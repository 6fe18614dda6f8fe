import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/media.ts';

export default translationOf<typeof french>()({
  media: {
    read: 'Ler o texto',
    follow: 'Acompanhar a leitura',
    transcript: 'O que é dito',
    captionsLabel: 'Legendas',
    credit: 'Autor e direitos',
    creditSource: 'Fonte',
    creditModified: 'Modificado',
    aiGenerated: 'Criado com IA',
  },
  artifactPage: { editAnnotate: 'Desenhar e escrever nesta imagem' },
  artifactPanel: {
    noImage: 'Esta imagem não tem ficheiro.',
    noVideo: 'Este vídeo não tem ficheiro.',
    noModel3d: 'Este modelo não tem ficheiro.',
    workspaceLabel: 'Pasta de trabalho',
    model3dUnsupportedCompression:
      'Este modelo está comprimido de uma forma que não pode ser mostrada aqui.',
    model3dLoadFailed: 'Não foi possível abrir este modelo.',
  },
});
