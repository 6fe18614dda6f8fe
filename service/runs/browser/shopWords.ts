import type { Locale } from '@dovrane/ui/languages/locale.ts';

type ShopWord =
  | 'basket'
  | 'ordered'
  | 'table'
  | 'delivery'
  | 'total'
  | 'post'
  | 'pickup'
  | 'note'
  | 'terms'
  | 'returns';

/** What stands on the page of the shop. */
export const shopWords: Readonly<Record<Locale, Readonly<Record<ShopWord, string>>>> = {
  en: {
    basket: 'Your basket',
    ordered: 'Thank you, your order is placed',
    table: 'Tide table 2027',
    delivery: 'Delivery',
    total: 'Total',
    post: 'By post, in three days',
    pickup: 'To be picked up at the harbour',
    note: 'A note for us',
    terms: 'Paid by invoice, within thirty days.',
    returns: 'Returns are free within two weeks.',
  },
  fr: {
    basket: 'Votre panier',
    ordered: 'Merci, votre commande est passée',
    table: 'Table des marées 2027',
    delivery: 'Livraison',
    total: 'Total',
    post: 'Par la poste, en trois jours',
    pickup: 'À retirer au port',
    note: 'Un mot pour nous',
    terms: 'Paiement sur facture, à trente jours.',
    returns: 'Retour gratuit pendant deux semaines.',
  },
  de: {
    basket: 'Ihr Warenkorb',
    ordered: 'Danke, Ihre Bestellung ist eingegangen',
    table: 'Gezeitentafel 2027',
    delivery: 'Versand',
    total: 'Total',
    post: 'Per Post, in drei Tagen',
    pickup: 'Abholung am Hafen',
    note: 'Eine Nachricht an uns',
    terms: 'Bezahlung auf Rechnung, innert dreissig Tagen.',
    returns: 'Rückgabe zwei Wochen lang kostenlos.',
  },
  it: {
    basket: 'Il tuo carrello',
    ordered: 'Grazie, l’ordine è stato inviato',
    table: 'Tavola delle maree 2027',
    delivery: 'Spedizione',
    total: 'Totale',
    post: 'Per posta, in tre giorni',
    pickup: 'Ritiro al porto',
    note: 'Un messaggio per noi',
    terms: 'Pagamento con fattura, entro trenta giorni.',
    returns: 'Reso gratuito entro due settimane.',
  },
  es: {
    basket: 'Tu cesta',
    ordered: 'Gracias, hemos recibido tu pedido',
    table: 'Tabla de mareas 2027',
    delivery: 'Envío',
    total: 'Total',
    post: 'Por correo, en tres días',
    pickup: 'Recogida en el puerto',
    note: 'Una nota para nosotros',
    terms: 'Pago con factura, a treinta días.',
    returns: 'Devolución gratuita durante dos semanas.',
  },
  pt: {
    basket: 'O seu cesto',
    ordered: 'Obrigado, a encomenda está feita',
    table: 'Tabela de marés 2027',
    delivery: 'Envio',
    total: 'Total',
    post: 'Pelo correio, em três dias',
    pickup: 'Levantamento no porto',
    note: 'Uma nota para nós',
    terms: 'Pagamento por fatura, a trinta dias.',
    returns: 'Devolução gratuita durante duas semanas.',
  },
};
