import type { LibraryWords } from '../words.ts';

export const it: LibraryWords = {
  party: {
    folder: 'Festa della via',
    letter: {
      title: 'Lettera ai vicini',
      text: `Care vicine, cari vicini,

un sabato di settembre la via sarà nostra: dalle 15 alle 19, senza auto.

- Portate qualcosa da condividere, e una sedia se ne avete una.
- Le auto possono restare sul piazzale dietro la scuola fino alle 20.
- Chi può dare una mano lasci un biglietto nella nostra cassetta delle lettere.

Se piove, ci troviamo in palestra.`,
    },
    table: {
      title: 'Chi porta che cosa',
      rows: [
        ['Che cosa', 'Quanto', 'Chi'],
        ['Tavoli', '8', 'Circolo canottieri'],
        ['Panche', '16', 'Circolo canottieri'],
        ['Insalate', '5', ''],
        ['Torte', '6', ''],
        ['Limonata (litri)', '20', 'Numero 14'],
      ],
    },
    poster: {
      title: 'Manifesto',
      lines: ['Festa della via', 'Sabato, dalle 15 alle 19', 'Portate qualcosa da condividere!'],
    },
    checklist: {
      title: 'Il giorno stesso',
      points: [
        'Mettere le transenne, con il permesso bene in vista',
        'Andare a prendere tavoli e panche',
        'Prolunga, sacchi dei rifiuti, pronto soccorso',
        'Appendere il manifesto e i festoni',
        'Lasciare un passaggio per i pompieri',
        'Spazzare la via e togliere le transenne',
      ],
    },
  },
  school: {
    folder: 'Per la scuola',
    tides: {
      title: 'Perché ci sono due maree al giorno',
      text: `La Luna attira il mare, e con più forza dove è più vicina.

- Dalla parte rivolta verso la Luna, l’acqua si alza verso di lei.
- Dalla parte opposta l’attrazione è più debole, e l’acqua resta indietro.

Così il mare si gonfia da entrambe le parti, e la Terra gira sotto. Ogni luogo passa da tutti e due i rigonfiamenti in circa 24 ore e 50 minuti.

**Per riflettere:** perché l’alta marea arriva ogni giorno quasi un’ora più tardi?`,
    },
    film: 'Film sulle maree (in inglese)',
    recording: 'Confrontare le frazioni (in inglese)',
    model: 'Un faro',
  },
  cafe: {
    folder: 'Lo spagnolo al bar',
    phrases: { title: 'Sei frasi', hint: 'Leggile ad alta voce, una dopo l’altra.' },
    cards: { title: 'Schede da girare', hint: 'Come si dice? Fai clic su una scheda per girarla.' },
    said: [
      'Buongiorno!',
      'Un caffè, per favore.',
      'Il conto, per favore.',
      'Quanto costa?',
      'Dov’è la stazione?',
      'Grazie mille!',
    ],
  },
};
