import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/images.ts';

export default translationOf<typeof french>()({
  imageAi: {
    open: 'Imagens a partir de palavras',
    shortcut: 'Ctrl+J',
    label: 'Pedir uma imagem',
    mode: 'O que fazer',
    modes: { new: 'Nova', sketch: 'Do desenho', edit: 'Alterar' },
    act: { new: 'Criar a imagem', sketch: 'Criar a imagem', edit: 'Alterar a imagem' },
    prompt: {
      label: 'O que a imagem deve mostrar',
      new: 'O que deve mostrar a imagem?',
      sketch: 'Em que se deve tornar este desenho?',
      edit: 'O que deve mudar nesta imagem?',
      changes: 'Por exemplo: a preto e branco, mais clara, em espelho, sem o fundo',
      needed: 'Primeiro é preciso dizer o que se quer.',
    },
    examples:
      'Aqui, as imagens são exemplos simples, feitos com as coisas que as palavras nomeiam.',
    result: { text: 'A imagem está na prancha.', change: 'Continuar a alterar' },
    references: { add: 'Juntar uma imagem', remove: 'Retirar a imagem {{n}}' },
    undo: { act: 'Anular a imagem', shortcut: 'Ctrl+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'A imagem está na prancha e guardada.',
      session: 'A imagem está na prancha.',
      savedDetail: '{{keys}} também a anula. A versão {{v}} conserva o desenho anterior.',
      sessionDetail: '{{keys}} também a anula.',
    },
    failed: {
      noBridge: 'Aqui nenhum serviço cria imagens.',
      noneChosen: 'Primeiro é preciso selecionar uma imagem do desenho.',
      nothingDrawn: 'Ainda não há nada desenhado.',
      gone: 'A imagem a alterar já não está no desenho.',
      examples_know_nothing:
        'Os exemplos não conhecem nada do que estas palavras nomeiam. Experimente animais, plantas, comida, veículos ou objetos. Para tudo o resto, inicie o serviço com «--images ENDEREÇO».',
      examples_cannot_change:
        'Sem um servidor de imagens, uma imagem pode ficar cinzenta, em sépia, mais clara, mais escura, mais suave, mais nítida, mais quente, mais fria ou em negativo, ser espelhada, rodada ou libertada de um fundo liso. Para tudo o resto, inicie o serviço com «--images ENDEREÇO».',
      no_plain_ground: 'Esta imagem não tem um fundo liso que se possa retirar.',
      picture_server_away: 'O servidor de imagens não responde. Tente novamente daqui a pouco.',
      picture_server_busy: 'O servidor de imagens está ocupado. Tente novamente daqui a pouco.',
      picture_key_refused:
        'O servidor de imagens recusa a chave deste serviço. Quem o iniciou pode alterá-la.',
      picture_refused: 'O servidor de imagens recusa este pedido: {{says}}',
      too_large: 'Estas imagens são demasiado grandes para o servidor de imagens.',
      storage_full: 'Já não há espaço para uma imagem.',
      refused: 'Uma destas imagens não pode ser usada.',
      quota: 'O servidor de imagens já não tem crédito.',
      failure: 'Não foi possível criar a imagem. Tente novamente daqui a pouco.',
    },
  },
});
