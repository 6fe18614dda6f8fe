export default {
  revisionDecks: { title: 'Repaso' },
  checkpoints: { tabCards: 'Tarjetas', tab: 'Pruebas' },
  retention: { tab: 'Memoria' },
} as const;
