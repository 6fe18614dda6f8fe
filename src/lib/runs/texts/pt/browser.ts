import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'Navegador do agente',
    giveBack: 'Devolver ao agente',
    frameAlt: 'Página de {{host}}. Clique nela para agir.',
    waiting: 'O navegador ainda não mostrou nenhuma página.',
    typePlaceholder: 'Texto a escrever na página',
    typeHint: 'Clique primeiro num campo da página.',
    send: 'Escrever',
    keys: 'Teclas',
    notPlayed: 'A página ainda não reagiu.',
    note: 'O agente espera enquanto age e continua com a página tal como a deixar.',
    closed: 'Este navegador está fechado: o agente já não precisa dele.',
    failed: 'A página não recebeu a ação. Tente novamente.',
  },
  purchase: {
    title: 'Comprar em {{merchant}}',
    total: 'Paga',
    left: 'Ficam depois {{amount}} para gastar.',
    approve: 'Comprar por {{total}}',
    verify: 'Pode ver a página da loja antes de decidir.',
    paymentOnSite: 'O agente paga na página da loja.',
    pageAlt: 'A página de {{host}} tal como o agente a vê',
    review: 'Abre a página no navegador do agente, onde pode agir',
  },
});
