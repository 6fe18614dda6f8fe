import type { Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

/** What stands on the page of a shop until its owner says something else. */
export const SHOP = {
  lead: words(
    'Fait main, ici, chaque matin.',
    'Made by hand, here, every morning.',
    'Von Hand gemacht, hier, jeden Morgen.',
    'Fatto a mano, qui, ogni mattina.',
    'Hecho a mano, aquí, cada mañana.',
    'Feito à mão, aqui, todas as manhãs.',
  ),
  range: words(
    'Notre assortiment',
    'What we make',
    'Unser Angebot',
    'I nostri prodotti',
    'Lo que hacemos',
    'O que fazemos',
  ),
  first: words('Pain', 'Bread', 'Brot', 'Pane', 'Pan', 'Pão'),
  second: words('Gâteaux', 'Cakes', 'Kuchen', 'Torte', 'Pasteles', 'Bolos'),
  third: words('Confitures', 'Jams', 'Konfitüren', 'Confetture', 'Mermeladas', 'Compotas'),
  visit: words(
    'Passez nous voir',
    'Come and see us',
    'Kommen Sie vorbei',
    'Vieni a trovarci',
    'Ven a vernos',
    'Visite-nos',
  ),
  place: words(
    '[Rue et numéro, lieu]',
    '[Street and number, town]',
    '[Strasse und Nummer, Ort]',
    '[Via e numero, località]',
    '[Calle y número, localidad]',
    '[Rua e número, localidade]',
  ),
  door: words(
    'La porte du magasin',
    'The door of the shop',
    'Die Ladentür',
    'La porta del negozio',
    'La puerta de la tienda',
    'A porta da loja',
  ),
  shelf: words(
    'Du pain sur une étagère',
    'Bread on a shelf',
    'Brot auf einem Regal',
    'Pane su uno scaffale',
    'Pan en un estante',
    'Pão numa prateleira',
  ),
} as const satisfies Record<string, Words>;

export const HOURS = {
  title: words(
    'Heures d’ouverture',
    'Opening hours',
    'Öffnungszeiten',
    'Orari di apertura',
    'Horario',
    'Horário',
  ),
  week: words(
    'Lundi à vendredi',
    'Monday to Friday',
    'Montag bis Freitag',
    'Da lunedì a venerdì',
    'De lunes a viernes',
    'Segunda a sexta',
  ),
  saturday: words('Samedi', 'Saturday', 'Samstag', 'Sabato', 'Sábado', 'Sábado'),
} as const satisfies Record<string, Words>;
