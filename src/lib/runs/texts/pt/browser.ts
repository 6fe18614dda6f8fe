import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'Navegador do agente',
    giveBack: 'Devolver ao agente',
    frameAlt: 'Página de {{host}}. Um clique nela age na página.',
    waiting: 'O navegador ainda não mostrou nenhuma página.',
    typePlaceholder: 'Texto a escrever na página',
    typeHint: 'Primeiro, um clique num campo da página.',
    send: 'Escrever',
    keys: 'Teclas',
    notPlayed: 'A página ainda não reagiu.',
    note: 'O agente espera entretanto e continua com a página tal como ficar.',
    closed: 'Este navegador está fechado: o agente já não precisa dele.',
    failed: 'A página não recebeu a ação. Vale a pena repetir.',
  },
  purchase: {
    title: 'Comprar em {{merchant}}',
    total: 'A pagar',
    left: 'Ficam depois {{amount}} para gastar.',
    approve: 'Comprar por {{total}}',
    verify: 'É possível ver a página da loja antes de decidir.',
    paymentOnSite: 'O agente paga na página da loja.',
    pageAlt: 'A página de {{host}} tal como o agente a vê',
    review: 'Abre a página no navegador do agente, onde é possível agir',
  },
});
