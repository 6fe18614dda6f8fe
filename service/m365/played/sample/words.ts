import type { Locale } from '@dovrane/ui/languages/locale.ts';

/** How files of the played drive are called, in the language of who signs in first. */
export interface SampleWords {
  courses: string;
  tides: string;
  regatta: string;
  photo: string;
  receipts: string;
  receipt: string;
  minutes: string;
  budget: string;
  harbour: string;
  recording: string;
  crew: string;
  backup: string;
  /** What stands in them. */
  about: string;
}

export const SAMPLE_WORDS: Readonly<Record<Locale, SampleWords>> = {
  en: {
    courses: 'Courses',
    tides: 'Tides',
    regatta: 'Regatta',
    photo: 'Photo',
    receipts: 'Receipts',
    receipt: 'Receipt',
    minutes: 'Minutes',
    budget: 'Budget',
    harbour: 'Harbour',
    recording: 'Foghorn',
    crew: 'Crew',
    backup: 'Backup',
    about:
      'The harbour stands dry twice a day. Whoever wants to leave it goes with the high water.',
  },
  fr: {
    courses: 'Cours',
    tides: 'Marées',
    regatta: 'Régate',
    photo: 'Photo',
    receipts: 'Reçus',
    receipt: 'Reçu',
    minutes: 'Compte rendu',
    budget: 'Budget',
    harbour: 'Port',
    recording: 'Corne de brume',
    crew: 'Équipage',
    backup: 'Sauvegarde',
    about: 'Le port est à sec deux fois par jour. Qui veut en sortir part avec la pleine mer.',
  },
  de: {
    courses: 'Kurse',
    tides: 'Gezeiten',
    regatta: 'Regatta',
    photo: 'Foto',
    receipts: 'Belege',
    receipt: 'Beleg',
    minutes: 'Protokoll',
    budget: 'Budget',
    harbour: 'Hafen',
    recording: 'Nebelhorn',
    crew: 'Mannschaft',
    backup: 'Sicherung',
    about:
      'Der Hafen liegt zweimal am Tag trocken. Wer hinauswill, fährt mit dem Hochwasser hinaus.',
  },
  it: {
    courses: 'Corsi',
    tides: 'Maree',
    regatta: 'Regata',
    photo: 'Foto',
    receipts: 'Ricevute',
    receipt: 'Ricevuta',
    minutes: 'Verbale',
    budget: 'Bilancio',
    harbour: 'Porto',
    recording: 'Corno da nebbia',
    crew: 'Equipaggio',
    backup: 'Copia di riserva',
    about: 'Il porto resta in secca due volte al giorno. Chi vuole uscirne parte con l’alta marea.',
  },
  es: {
    courses: 'Cursos',
    tides: 'Mareas',
    regatta: 'Regata',
    photo: 'Foto',
    receipts: 'Recibos',
    receipt: 'Recibo',
    minutes: 'Acta',
    budget: 'Presupuesto',
    harbour: 'Puerto',
    recording: 'Sirena de niebla',
    crew: 'Tripulación',
    backup: 'Copia de seguridad',
    about: 'El puerto queda seco dos veces al día. Quien quiere salir lo hace con la pleamar.',
  },
  pt: {
    courses: 'Cursos',
    tides: 'Marés',
    regatta: 'Regata',
    photo: 'Foto',
    receipts: 'Recibos',
    receipt: 'Recibo',
    minutes: 'Ata',
    budget: 'Orçamento',
    harbour: 'Porto',
    recording: 'Sirene de nevoeiro',
    crew: 'Tripulação',
    backup: 'Cópia de segurança',
    about: 'O porto fica seco duas vezes por dia. Quem quer sair parte com a preia-mar.',
  },
};
