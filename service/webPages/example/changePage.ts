import { answersComment } from '../../area/answersComment.ts';
import type { Known, Request, Scenario, Step, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { ENTRY } from '../agent/pageTools.ts';
import { HOURS_SECTION, LOUD } from './shopFiles.ts';

// All in plain letters.

const SMALLER =
  /(?<!\p{L})(smaller|plus petit\p{L}*|kleiner|piu piccol\p{L}*|mas pequen\p{L}*|mais pequen\p{L}*|menor)(?!\p{L})/u;
const LARGER =
  /(?<!\p{L})(larger|bigger|plus grand\p{L}*|grosser|piu grand\p{L}*|mas grand\p{L}*|maior)(?!\p{L})/u;
const HOURS = /(?<!\p{L})(hours|heures?|horaires?|offnungszeiten|orari\p{L}*|horarios?)(?!\p{L})/u;
const LOUDER =
  /(?<!\p{L})(colou?rful|louder|flashy|coloree?s?|voyant\p{L}*|bunt\p{L}*|knallig\p{L}*|colorat\p{L}*|vistos\p{L}*|llamativ\p{L}*|colorid\p{L}*)(?!\p{L})/u;

/** What it can do without a model, as placeholders that have a value. */
function wishOf({ plain }: Request): Known {
  if (SMALLER.test(plain)) return { size: '0.6' };
  if (LARGER.test(plain)) return { size: '1.4' };
  if (HOURS.test(plain)) return { hours: 'yes' };
  return LOUDER.test(plain) ? { loud: 'yes' } : {};
}

const WORKS = words(
  'Travaille dans la page, avec les autres',
  'Works in the page, with the others',
  'Arbeitet in der Seite, mit den anderen',
  'Lavora nella pagina, con gli altri',
  'Trabaja en la página, con los demás',
  'Trabalha na página, com os outros',
);

const adds = (when: string, add: Words | string): Step => ({
  does: 'use',
  tool: 'change_web_page',
  when: ['artifact', when],
  keeps: 'changed',
  words: WORKS,
  with: { artifact: '{{artifact}}', files: [{ path: ENTRY, add }] },
});

/** Answers where the person asked, and says the same in the conversation. */
const tells = (text: Words, when: string[], unless: string[] = []): Step[] => [
  answersComment(text, { when: ['comment', ...when], unless }),
  { does: 'say', when, unless, words: text },
];

/** Changes the web page that the person has open, or the element that a comment points at. */
export const changePage: Scenario = {
  name: 'changePage',
  title: 'Changes a web page that people edit',
  suits: (request) =>
    request.open === 'html' && !request.asks && Object.keys(wishOf(request)).length > 0,
  reads: wishOf,
  steps: [
    {
      does: 'use',
      tool: 'change_page_element',
      when: ['comment', 'size'],
      keeps: 'changed',
      words: WORKS,
      with: { artifact: '{{artifact}}', comment: '{{comment}}', style: { zoom: '{{size}}' } },
    },
    adds('hours', HOURS_SECTION),
    adds('loud', LOUD),
    ...tells(
      words(
        'C’est fait : cet élément a une autre taille.',
        'Done: this element has another size now.',
        'Erledigt: Dieses Element hat jetzt eine andere Grösse.',
        'Fatto: questo elemento ha ora un’altra dimensione.',
        'Hecho: este elemento tiene ahora otro tamaño.',
        'Feito: este elemento tem agora outro tamanho.',
      ),
      ['changed', 'size'],
    ),
    ...tells(
      words(
        'Les heures d’ouverture sont au bas de la page. Ce sont des exemples : mettez les vôtres.',
        'The opening hours stand at the end of the page. They are examples: put in your own.',
        'Die Öffnungszeiten stehen am Ende der Seite. Es sind Beispiele: Setzen Sie Ihre ein.',
        'Gli orari di apertura sono in fondo alla pagina. Sono esempi: metti i tuoi.',
        'El horario está al final de la página. Es un ejemplo: pon el tuyo.',
        'O horário está no fim da página. É um exemplo, a substituir pelo verdadeiro.',
      ),
      ['changed', 'hours'],
    ),
    ...tells(
      words(
        'Voilà bien des couleurs. Si c’est trop, annulez mon travail au-dessus de la page : ce que vous avez écrit entre-temps reste.',
        'That is a lot of colour. If it is too much, take my work back above the page: what you have written since stays.',
        'Das ist viel Farbe. Wenn es zu viel ist, nehmen Sie meine Arbeit über der Seite zurück: Was Sie seither geschrieben haben, bleibt.',
        'Sono tanti colori. Se sono troppi, annulla il mio lavoro sopra la pagina: quello che hai scritto nel frattempo resta.',
        'Son muchos colores. Si son demasiados, deshaz mi trabajo encima de la página: lo que has escrito desde entonces se queda.',
        'É muita cor. Se for de mais, o meu trabalho pode ser anulado por cima da página: o que foi escrito entretanto fica.',
      ),
      ['changed', 'loud'],
    ),
    ...tells(
      words(
        'Je n’ai rien changé. Sans modèle de langage, je sais rendre un élément plus petit ou plus grand, ajouter les heures d’ouverture à une page ouverte, ou la rendre voyante.',
        'I’ve changed nothing. Without a language model I can make an element smaller or larger, add the opening hours to a page that is open, or make it colourful.',
        'Ich habe nichts geändert. Ohne Sprachmodell kann ich ein Element kleiner oder grösser machen, einer offenen Seite die Öffnungszeiten hinzufügen oder sie bunt machen.',
        'Non ho cambiato nulla. Senza un modello linguistico so rimpicciolire o ingrandire un elemento, aggiungere gli orari a una pagina aperta o renderla colorata.',
        'No he cambiado nada. Sin un modelo de lenguaje sé hacer un elemento más pequeño o más grande, añadir el horario a una página abierta o hacerla llamativa.',
        'Não mudei nada. Sem um modelo de linguagem, sei diminuir ou aumentar um elemento, acrescentar o horário a uma página aberta ou torná-la colorida.',
      ),
      [],
      ['changed'],
    ),
  ],
};
