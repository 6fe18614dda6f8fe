import type { Scenario } from '../../../area/scenario.ts';
import { ifAgreed, REFUSED } from './closings.ts';

/** The person can look at the shop's page, and act in it, before they decide. */
export const purchaseQuestion: Scenario = {
  name: 'askPurchase',
  title: 'Asks whether it may buy something, with the shop in its browser',
  steps: [
    {
      does: 'use',
      tool: 'browser',
      words: {
        en: 'Opens the shop',
        fr: 'Ouvre la boutique',
        de: 'Öffnet den Laden',
        it: 'Apre il negozio',
        es: 'Abre la tienda',
        pt: 'Abre a loja',
      },
      with: { action: 'goto', url: 'https://rope-and-sail.example/basket' },
    },
    {
      does: 'ask',
      answer: 'agreed',
      words: {
        en: 'Asks to buy',
        fr: 'Demande à acheter',
        de: 'Möchte einkaufen',
        it: 'Chiede di acquistare',
        es: 'Pide comprar',
        pt: 'Pede para comprar',
      },
      payload: {
        type: 'purchase_approval',
        merchant: 'Rope & Sail',
        url: 'https://rope-and-sail.example/basket',
        items: [
          {
            label: {
              en: 'Tide table 2027',
              fr: 'Table des marées 2027',
              de: 'Gezeitentafel 2027',
              it: 'Tavola delle maree 2027',
              es: 'Tabla de mareas 2027',
              pt: 'Tabela de marés 2027',
            },
            quantity: 2,
            amountMinor: 2400,
          },
          {
            label: {
              en: 'Delivery',
              fr: 'Livraison',
              de: 'Versand',
              it: 'Spedizione',
              es: 'Envío',
              pt: 'Envio',
            },
            quantity: 1,
            amountMinor: 650,
          },
        ],
        currency: 'CHF',
        amountMinor: 3050,
        remainingMinor: 16_950,
        paymentHint: {
          en: 'Paid by invoice, within thirty days.',
          fr: 'Paiement sur facture, à trente jours.',
          de: 'Bezahlung auf Rechnung, innert dreissig Tagen.',
          it: 'Pagamento con fattura, entro trenta giorni.',
          es: 'Pago con factura, a treinta días.',
          pt: 'Pagamento por fatura, a trinta dias.',
        },
      },
    },
    ...ifAgreed('agreed', [
      {
        does: 'use',
        tool: 'browser',
        words: {
          en: 'Looks at the delivery',
          fr: 'Regarde la livraison',
          de: 'Schaut die Lieferung an',
          it: 'Guarda la spedizione',
          es: 'Mira el envío',
          pt: 'Vê o envio',
        },
        with: { action: 'read' },
        keeps: 'delivery',
      },
      {
        does: 'use',
        tool: 'browser',
        words: {
          en: 'Places the order',
          fr: 'Passe la commande',
          de: 'Bestellt',
          it: 'Invia l’ordine',
          es: 'Hace el pedido',
          pt: 'Faz a encomenda',
        },
        with: { action: 'click' },
      },
      {
        does: 'say',
        words: {
          en: 'The order is placed. Delivery: {{delivery}}. The shop is only an example: nobody pays anything.',
          fr: 'La commande est passée. Livraison : {{delivery}}. La boutique n’est qu’un exemple : personne ne paie rien.',
          de: 'Die Bestellung ist aufgegeben. Lieferung: {{delivery}}. Der Laden ist nur ein Beispiel: Niemand bezahlt etwas.',
          it: 'L’ordine è stato inviato. Consegna: {{delivery}}. Il negozio è solo un esempio: nessuno paga nulla.',
          es: 'El pedido está hecho. Entrega: {{delivery}}. La tienda es solo un ejemplo: nadie paga nada.',
          pt: 'A encomenda está feita. Entrega: {{delivery}}. A loja é só um exemplo: ninguém paga nada.',
        },
      },
    ]),
    { does: 'say', unless: 'agreed', words: REFUSED },
  ],
};
