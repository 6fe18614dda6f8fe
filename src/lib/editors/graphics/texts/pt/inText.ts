import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/inText.ts';

export default translationOf<typeof french>()({
  canvas: {
    inText: {
      badLink: 'Este endereço não leva a lado nenhum.',
      openLink: 'Abrir a ligação',
      ownColour: 'Cor de todo o texto',
      fold: 'Recolher',
      unfold: 'Expandir',
      mixed: 'Misto',
      commands: {
        h1: 'Título 1',
        h2: 'Título 2',
        h3: 'Título 3',
        bullet: 'Lista com marcas',
        numbered: 'Lista numerada',
        divider: 'Separador',
        code: 'Código no texto',
        link: 'Ligação',
        wordcount: 'Contagem de palavras',
        outline: 'Estrutura do documento',
        exportMd: 'Exportar em Markdown',
      },
    },
  },
});
