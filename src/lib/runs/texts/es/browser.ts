import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'Navegador del agente',
    giveBack: 'Devolver al agente',
    frameAlt: 'Página de {{host}}. Haz clic en ella para actuar.',
    waiting: 'El navegador aún no ha mostrado ninguna página.',
    typePlaceholder: 'Texto para escribir en la página',
    typeHint: 'Primero haz clic en un campo de la página.',
    send: 'Escribir',
    keys: 'Teclas',
    notPlayed: 'La página aún no ha reaccionado.',
    note: 'El agente espera mientras actúas y sigue con la página tal como la dejes.',
    closed: 'Este navegador está cerrado: el agente ya no lo necesita.',
    failed: 'La página no lo ha recibido. Inténtalo de nuevo.',
  },
  purchase: {
    title: 'Comprar en {{merchant}}',
    total: 'Pagas',
    left: 'Después quedan {{amount}} para gastar.',
    approve: 'Comprar por {{total}}',
    verify: 'Puedes mirar la página de la tienda antes de decidir.',
    paymentOnSite: 'El agente paga en la página de la tienda.',
    pageAlt: 'La página de {{host}} tal como la ve el agente',
    review: 'Abre la página en el navegador del agente, donde puedes actuar tú',
  },
});
