import type { TemplateWords } from '../templates.ts';

export default {
  blank: {
    name: 'Pagina vuota',
    about: 'Un titolo e una riga vuota.',
    sections: [['', '']],
  },
  explain: {
    name: 'Spiegare qualcosa',
    about: 'Un obiettivo, un’idea, un esempio e l’essenziale.',
    sections: [
      [
        'Di che cosa si tratta?',
        'Di’ in due frasi perché vale dieci minuti.',
        'Dopo questa lezione si sa…',
      ],
      [
        'L’idea',
        'Spiega l’idea con parole di tutti i giorni.',
        'Un esempio',
        'Racconta un caso che si incontra davvero.',
      ],
      ['L’essenziale', 'Che cosa deve restare, in una frase.'],
    ],
  },
  howTo: {
    name: 'Istruzioni',
    about: 'Che cosa preparare, poi un passo dopo l’altro.',
    sections: [
      ['Prima di cominciare', 'Di’ che cosa serve e quanto tempo ci vuole.'],
      [
        'Passo dopo passo',
        'Primo passo',
        'Di’ che cosa fare, poi da che cosa si vede che è riuscito.',
        'Secondo passo',
        'Una cosa per passo: si segue meglio.',
      ],
      ['Se non funziona', 'L’errore più frequente, e come rimediare.'],
    ],
  },
  case: {
    name: 'Caso di studio',
    about: 'Una situazione, una domanda e che cosa insegna.',
    sections: [
      [
        'Che cosa è successo',
        'Comincia dalla persona e dal luogo.',
        'Racconta in ordine, senza giudicare.',
      ],
      ['Tu che cosa faresti?', 'Poni qui la domanda che non ha una risposta pronta.'],
      [
        'Che cosa insegna',
        'Di’ che cosa ha aiutato e che cosa si farebbe in modo diverso.',
        'Una frase di qualcuno che c’era.',
      ],
    ],
  },
  memo: {
    name: 'Promemoria',
    about: 'Un argomento a colpo d’occhio, da rileggere in due minuti.',
    sections: [
      ['In una frase', 'Di’ l’essenziale come a un amico.'],
      [
        'Parole da conoscere',
        'Prima parola',
        'Che cosa vuol dire, in una riga.',
        'Seconda parola',
        'Che cosa vuol dire, in una riga.',
      ],
      ['Per approfondire', 'Indica un libro, una pagina o una persona a cui chiedere.'],
    ],
  },
} satisfies TemplateWords;
