import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: 'Retirar {{name}}',
    editImage: 'Desenhar em {{name}}',
    annotateHint: 'Desenhar na imagem',
    attachDriveFailed: 'Não foi possível anexar o documento: {{error}}',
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
    },
  },
  chat2: {
    edit: 'Desenhar',
    edited: 'Anotada',
    editSavedSidecar: 'O desenho fica guardado junto da imagem.',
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
