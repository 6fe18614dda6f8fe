import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/inText.ts';

export default translationOf<typeof french>()({
  canvas: {
    inText: {
      badLink: 'Esta dirección no lleva a ninguna parte.',
      openLink: 'Abrir el enlace',
      ownColour: 'Color de todo el texto',
      fold: 'Plegar',
      unfold: 'Desplegar',
      mixed: 'Mixto',
      commands: {
        h1: 'Título 1',
        h2: 'Título 2',
        h3: 'Título 3',
        bullet: 'Lista con viñetas',
        numbered: 'Lista numerada',
        divider: 'Separador',
        code: 'Código en línea',
        link: 'Enlace',
        wordcount: 'Contar palabras',
        outline: 'Esquema del documento',
        exportMd: 'Exportar como Markdown',
      },
    },
  },
});
