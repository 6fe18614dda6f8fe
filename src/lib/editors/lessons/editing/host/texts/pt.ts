import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonActs: {
    assistant: 'Assistente',
    links: 'Ligações',
    media: 'Imagem, filme ou som',
    mediaKind: 'Tipo',
    publish: 'Publicar no blogue…',
    landing: 'O agente está a escrever. Pode continuar daqui a pouco.',
    file: 'Ficheiro',
    new: 'Nova lição…',
    open: 'Abrir um ficheiro .dvf…',
    take: 'Levar consigo',
    dvf: 'Para continuar noutro lado (.dvf)',
    look: 'Área de escrita escura',
    steps: 'Uma secção de cada vez',
    help: 'Atalhos de teclado',
    preview: 'Pré-visualização',
    saved: 'Ficheiro .dvf guardado',
    savedWithOne: 'Ficheiro .dvf guardado, com um conteúdo multimédia',
    savedWithMany: 'Ficheiro .dvf guardado, com {{count}} conteúdos multimédia',
    saveFailed: 'Não foi possível guardar o ficheiro .dvf',
    opened: 'Ficheiro .dvf aberto. A lição anterior fica entre as versões.',
    openFailed: 'Este ficheiro .dvf não pode ser aberto',
    missing: 'Falta um conteúdo multimédia: {{path}}',
    empty: 'A lição não tem secções.',
    gone: 'De momento não pode ser alterada.',
    saveLeftUnsaved:
      '«{{title}}» ainda não está guardada. As últimas palavras ficam neste dispositivo e voltam quando abrir a lição.',
  },
});
