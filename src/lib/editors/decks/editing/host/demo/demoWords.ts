import type { Locale } from '@dovrane/ui/languages/locale.ts';

interface DemoWords {
  title: string;
  subtitle: string;
  day: string;
  /** Come one by one. */
  day3: readonly [string, string, string];
  year: string;
  seasons: readonly [string, string, string, string];
  bees: string;
  who: string;
  /** The first row names the columns. */
  roles: readonly (readonly [string, string])[];
}

/** What the sample deck says. */
export const DEMO_WORDS: Readonly<Record<Locale, DemoWords>> = {
  fr: {
    title: 'Une année dans la ruche',
    subtitle: 'Cinquante mille abeilles, une seule maison',
    day: 'Une abeille change de métier en grandissant',
    day3: ['Elle nettoie les cellules', 'Elle nourrit les larves', 'Elle part chercher le nectar'],
    year: 'En été, la ruche est pleine',
    seasons: ['Hiver', 'Printemps', 'Été', 'Automne'],
    bees: 'Milliers d’abeilles',
    who: 'Qui fait quoi',
    roles: [
      ['Qui', 'Ce qu’elle fait'],
      ['Reine', 'Pond jusqu’à 2000 œufs par jour'],
      ['Ouvrière', 'Fait tout le reste'],
    ],
  },
  en: {
    title: 'A year in the hive',
    subtitle: 'Fifty thousand bees, one home',
    day: 'A bee changes jobs as it grows',
    day3: ['It cleans the cells', 'It feeds the larvae', 'It flies out for nectar'],
    year: 'In summer the hive is full',
    seasons: ['Winter', 'Spring', 'Summer', 'Autumn'],
    bees: 'Thousands of bees',
    who: 'Who does what',
    roles: [
      ['Who', 'What she does'],
      ['Queen', 'Lays up to 2000 eggs a day'],
      ['Worker', 'Does everything else'],
    ],
  },
  de: {
    title: 'Ein Jahr im Bienenstock',
    subtitle: 'Fünfzigtausend Bienen, ein Zuhause',
    day: 'Eine Biene wechselt ihren Beruf',
    day3: ['Sie putzt die Zellen', 'Sie füttert die Larven', 'Sie holt Nektar'],
    year: 'Im Sommer ist der Stock voll',
    seasons: ['Winter', 'Frühling', 'Sommer', 'Herbst'],
    bees: 'Tausend Bienen',
    who: 'Wer was macht',
    roles: [
      ['Wer', 'Was sie macht'],
      ['Königin', 'Legt bis zu 2000 Eier am Tag'],
      ['Arbeiterin', 'Macht alles andere'],
    ],
  },
  it: {
    title: 'Un anno nell’alveare',
    subtitle: 'Cinquantamila api, una sola casa',
    day: 'Crescendo, un’ape cambia mestiere',
    day3: ['Pulisce le celle', 'Nutre le larve', 'Va a cercare il nettare'],
    year: 'D’estate l’alveare è pieno',
    seasons: ['Inverno', 'Primavera', 'Estate', 'Autunno'],
    bees: 'Migliaia di api',
    who: 'Chi fa che cosa',
    roles: [
      ['Chi', 'Che cosa fa'],
      ['Regina', 'Depone fino a 2000 uova al giorno'],
      ['Operaia', 'Fa tutto il resto'],
    ],
  },
  es: {
    title: 'Un año en la colmena',
    subtitle: 'Cincuenta mil abejas, una sola casa',
    day: 'Una abeja cambia de oficio al crecer',
    day3: ['Limpia las celdas', 'Alimenta a las larvas', 'Sale a buscar néctar'],
    year: 'En verano la colmena está llena',
    seasons: ['Invierno', 'Primavera', 'Verano', 'Otoño'],
    bees: 'Miles de abejas',
    who: 'Quién hace qué',
    roles: [
      ['Quién', 'Qué hace'],
      ['Reina', 'Pone hasta 2000 huevos al día'],
      ['Obrera', 'Hace todo lo demás'],
    ],
  },
  pt: {
    title: 'Um ano na colmeia',
    subtitle: 'Cinquenta mil abelhas, uma só casa',
    day: 'Uma abelha muda de ofício ao crescer',
    day3: ['Limpa as células', 'Alimenta as larvas', 'Vai buscar néctar'],
    year: 'No verão a colmeia está cheia',
    seasons: ['Inverno', 'Primavera', 'Verão', 'Outono'],
    bees: 'Milhares de abelhas',
    who: 'Quem faz o quê',
    roles: [
      ['Quem', 'O que faz'],
      ['Rainha', 'Põe até 2000 ovos por dia'],
      ['Obreira', 'Faz tudo o resto'],
    ],
  },
};
