import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: 'Retirar {{name}}',
    editImage: 'Editar {{name}}',
    editVideo: 'Editar {{name}}',
    openVideoEditor: 'Corte o vídeo, junte títulos e legendas',
    annotateHint: 'Desenhar na imagem',
    subtitles: 'O que se diz em {{name}}',
    subtitlesFromAudio: 'Ver o que se diz no início',
    subtitlesRunning: 'Transcrição em curso',
    attachDriveFailed: 'Não foi possível anexar o documento: {{error}}',
    microsoftReading: 'A trazer um ficheiro da Microsoft…',
    uploads: {
      list: 'Ficheiros da mensagem',
      running: 'A carregar',
      failed: 'Não carregado',
      messageWaits: 'A mensagem segue assim que os ficheiros chegarem.',
      sendLater: 'Não enviar ainda',
      unreadable: 'não pode ser lido. Não é possível anexar pastas.',
      tooLarge: 'ultrapassa {{max}}.',
      leftOut:
        'Uma conversa começa com {{max}} ficheiros, no máximo. Não foram adicionados: {{files}}',
    },
    attachMenu: {
      files: 'Ficheiros',
      pictures: 'Imagens',
      camera: 'Das suas fotografias, ou tirada agora',
    },
    notice: {
      uploadFailed: 'Não foi possível carregar {{file}}: {{why}}',
      captionsOf: '{{file}}: «{{text}}»',
      transcriptionFailed: '{{file}}: {{why}}',
    },
  },
  chat2: {
    edit: 'Editar',
    edited: 'Editado',
    editSavedSidecar: 'As suas alterações ficam guardadas junto do ficheiro.',
  },
  annotator: {
    hint: 'Desenhe na imagem ou ponha uma moldura.',
    tools: 'Ferramentas',
    addFrame: 'Pôr uma moldura',
    frame: 'Moldura {{n}}',
    frameKeys: 'As setas movem-na, com Shift mudam o tamanho e Delete retira-a.',
    colour: 'Cor',
    colours: {
      red: 'Vermelho',
      black: 'Preto',
      blue: 'Azul',
    },
    undo: 'Anular',
    attach: 'Anexar à mensagem',
    unreadable: 'Não foi possível abrir a imagem.',
    notKept: 'Não foi possível guardar o desenho: {{why}}',
    drawnOn: '{{name}} (anotada)',
  },
});
