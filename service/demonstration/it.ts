import type { Demonstration } from './demonstration.ts';

export const it: Demonstration = {
  conversations: [
    {
      title: 'Che cosa posso chiedere qui?',
      question: 'Che cosa posso chiedere qui?',
      answer: `Per cominciare, per esempio una di queste cose. Fai clic su una richiesta per metterla nel campo di testo:

{{requests}}

Questa conversazione e i tre progetti sono arrivati con il tuo account, come esempi. Cambiali come vuoi.`,
    },
  ],
  projects: [
    {
      name: 'Spagnolo per le vacanze',
      description: 'Quanto basta per ordinare, chiedere la strada e ringraziare come si deve.',
      customInstructions:
        'Usa frasi brevi. Correggi i miei errori e finisci con un piccolo esercizio.',
      conversations: [
        {
          title: 'Ordinare al bar',
          question: 'Come ordino un caffè e un cornetto senza sembrare un frasario per turisti?',
          answer: `In breve, come fanno tutti al banco:

> Un café con leche y un cruasán, por favor.

Se lo vuoi senza latte, chiedi un *café solo*.

**Tocca a te:** come chiederesti il conto?`,
        },
        {
          title: 'Ser o estar?',
          question: 'Quando si dice «soy» e quando «estoy»?',
          answer: `*Ser* dice che cosa è qualcuno o qualcosa: **soy de Lugano**, sono di Lugano.

*Estar* dice come stai, dove sei o che cosa stai facendo: **estoy cansada**, sono stanca; **estoy leyendo**, sto leggendo.

**Tocca a te:** «Sono a Madrid e sto mangiando un gelato.»`,
        },
      ],
    },
    {
      name: 'Festa della via',
      description: 'Un pomeriggio di settembre, per tutti quelli che abitano nella via.',
      customInstructions:
        'Siamo sei volontari con poco tempo. Proponi per prima la soluzione più semplice.',
      conversations: [
        {
          title: 'Da dove cominciare',
          question: 'Siamo in sei e mancano tre settimane. Che cosa sistemiamo per prima?',
          answer: `Tre cose da cui dipende tutto il resto:

1. **Il permesso.** Chiedi questa settimana al Comune di chiudere la via; la risposta può richiedere dieci giorni.
2. **Tavoli e panche.** Qualche associazione li ha di sicuro. Chi conosce chi?
3. **Un foglio in ogni cassetta delle lettere:** la data, l’ora e «porta qualcosa da condividere».

Musica, giochi e decorazioni possono aspettare la settimana prossima.`,
        },
      ],
    },
  ],
};
