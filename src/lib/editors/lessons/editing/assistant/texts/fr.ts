export default {
  lessonAssistant: {
    assistantFlow: 'Que puis-je écrire pour vous ?',
    assistantHint: 'Demandez par exemple des questions sur cette section, ou un texte plus simple.',
    assistantAsk: 'Demander à l’assistant',
    assistantOffline: 'L’assistant n’est pas disponible',
    assistantEmptyReply: 'C’est fait, sans rien à ajouter.',
    assistantFailed: '(erreur de l’assistant)',
    send: 'Envoyer',
    conversation: 'Ouvrir la conversation',
    asks: 'L’assistant attend votre réponse dans la conversation.',
    writing: 'L’assistant travaille…',
  },
} as const;
