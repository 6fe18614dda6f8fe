export default {
  revisionDecks: { title: 'Revisão' },
  checkpoints: { tabCards: 'Cartões', tab: 'Testes' },
  retention: { tab: 'Memória' },
} as const;
