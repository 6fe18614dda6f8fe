import type { Scenario } from '../../../area/scenario.ts';

/** Both are asked at the same time, and answered in any order. */
export const valueQuestion: Scenario = {
  name: 'askValue',
  title: 'Asks for an address and for settings, at the same time',
  steps: [
    {
      does: 'ask',
      answer: 'address',
      words: {
        en: 'Asks for an address',
        fr: 'Demande une adresse',
        de: 'Fragt nach einer Adresse',
        it: 'Chiede un indirizzo',
        es: 'Pide una dirección',
        pt: 'Pede um endereço',
      },
      payload: {
        type: 'input_request',
        inputType: 'url',
        description: {
          en: 'At which address is the tide table?',
          fr: 'À quelle adresse se trouve la table des marées ?',
          de: 'Unter welcher Adresse steht die Gezeitentafel?',
          it: 'A quale indirizzo si trova la tavola delle maree?',
          es: '¿En qué dirección está la tabla de mareas?',
          pt: 'Em que endereço está a tabela de marés?',
        },
      },
      also: [
        {
          answer: 'settings',
          words: {
            en: 'Asks for settings',
            fr: 'Demande des réglages',
            de: 'Fragt nach Einstellungen',
            it: 'Chiede delle impostazioni',
            es: 'Pide unos ajustes',
            pt: 'Pede definições',
          },
          payload: {
            type: 'input_request',
            inputType: 'json',
            description: {
              en: 'Which settings should be used, as JSON?',
              fr: 'Quels réglages faut-il utiliser, en JSON ?',
              de: 'Welche Einstellungen gelten, als JSON?',
              it: 'Quali impostazioni usare, in JSON?',
              es: '¿Qué ajustes hay que usar, en JSON?',
              pt: 'Que definições usar, em JSON?',
            },
          },
        },
      ],
    },
    {
      does: 'say',
      when: 'address',
      words: {
        en: 'So I read the tides here: {{address}}',
        fr: 'Je lis donc les marées ici : {{address}}',
        de: 'Dann lese ich die Gezeiten hier: {{address}}',
        it: 'Allora leggo le maree qui: {{address}}',
        es: 'Entonces leo las mareas aquí: {{address}}',
        pt: 'Então leio as marés aqui: {{address}}',
      },
    },
    {
      does: 'say',
      unless: 'address',
      words: {
        en: 'Without an address I keep to what I know.',
        fr: 'Sans adresse, je m’en tiens à ce que je sais.',
        de: 'Ohne Adresse bleibe ich bei dem, was ich weiss.',
        it: 'Senza indirizzo mi attengo a quello che so.',
        es: 'Sin dirección me quedo con lo que sé.',
        pt: 'Sem endereço, fico pelo que já sei.',
      },
    },
  ],
};
