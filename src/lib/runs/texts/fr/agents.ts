/** Agents that an agent has started. */
export default {
  agents: {
    delegation: {
      aria: 'Travail confié',
      working: '{{done}} sur {{total}} {{total:agent a terminé|agents ont terminé}}',
      one: '{{n}} agent a aidé',
      many: '{{n}} agents ont aidé',
      findingsOne: '{{n}} constat',
      findingsMany: '{{n}} constats',
      hideRows: 'Masquer les agents',
      showRows: 'Afficher les agents',
      treeLabel: 'Agents',
    },
    openThread: 'Ouvrir sa conversation',
    handedOver: 'a pris le relais',
    asks: 'Demande : {{text}}',
    severity: { low: 'Mineur', medium: 'Notable', high: 'Important' },
    ended: { completed: 'A terminé', failed: 'N’a pas pu terminer', stopped: 'Arrêté' },
    attempt: 'essai {{n}}',
    continued: 'reprise',
    openReport: 'Ouvrir le rapport',
  },
} as const;
