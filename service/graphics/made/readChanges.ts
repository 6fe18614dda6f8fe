import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { wordsOf } from '../../common/searchText.ts';
import { isSmallWord } from '../../common/smallWords.ts';

/** What can be done to a picture without knowing what it shows. */
export type Change =
  | 'grey'
  | 'sepia'
  | 'lighter'
  | 'darker'
  | 'softer'
  | 'sharper'
  | 'mirrored'
  | 'upsideDown'
  | 'right'
  | 'left'
  | 'half'
  | 'warmer'
  | 'colder'
  | 'negative'
  | 'freed';

/** How words for each begin, in plain letters and all our languages; those with "=" stand alone. */
const BEGINNINGS: Readonly<Record<Change | 'turned' | 'upright' | 'plain', string>> = {
  grey: `grey gray monochrom black white =gris grise grisaille noir blanc grau schwarz weiss grigi =nero =nera bianc gris
    negr blanc cinz pret branc`,
  sepia: 'sepia seppia',
  lighter: `light bright =clair =claire eclairc hell =aufhellen aufgehellt chiar schiar luminos lumineu clar aclar`,
  darker: `dark =fonce fonce sombre assombr dunk abdunk abgedunk scur oscur obscur escur`,
  softer: `soft blur flou =doux =douce adouc weich unscharf verschwomm morbid sfoc sfum suav desenfoc difumin desfoc esbat`,
  sharper: `sharp crisp =net =nets =nette =nettes nettete scharf nitid afil`,
  mirrored: `mirror flip miroir spiegel gespiegel specchi espej espelh`,
  upsideDown: '',
  right: '=right =clockwise =droite =rechts destra derecha direita',
  left: '=left counterclockwise =gauche =links sinistra izquierda esquerda',
  half: '=180',
  turned: `=turn turned rotat tourn pivot dreh gedreh ruot =gira girar girat girad rode rodad rodar =90 =270`,
  warmer: 'warm chaud cald calid quent',
  colder: 'cold cool froid kalt kuhl fredd =frio =fria =frios fria',
  negative: 'negativ invert',
  freed: 'transparen background =fond hintergrund freigest freistell sfondo =fondo =fundo',
  upright: 'vertical vertikal senkrecht',
  plain: `picture image photo foto bild immagin imagen imagem drawing dessin zeichn disegn dibuj desenh colou? color couleur
    farb colore =cor =cores bit little slight legerement bisschen leicht leggermente ligeramente tone ton tono tom effect
    effekt effet effett efect efeit version turn convert transform change put set remove retire enleve supprime entfern
    rimuov togli quita elimin remov tira rends rendre render rendi rendere mets mettre passe torna deixa degre grad grau
    horizontal horizontal waagrecht orizzontal plain uni einfarbig`,
};

type Meaning = keyof typeof BEGINNINGS;
const MEANINGS = Object.entries(BEGINNINGS).map(([meaning, beginnings]) => ({
  meaning,
  beginnings: beginnings.split(/\s+/).filter(Boolean),
}));

/**
 * The changes that somebody asks for, or undefined when there is one word that says something else: who wants a darker
 * sky gets no darker picture.
 */
export function readChanges(prompt: string): Change[] | undefined {
  const meant = new Set<string>();
  for (const word of wordsOf(prompt)) {
    const meaning = meaningOf(word);
    const isSmall = SUPPORTED_LOCALES.some((language) => isSmallWord(word, language));
    if (meaning === undefined && !isSmall) return undefined;
    if (meaning !== undefined) meant.add(meaning);
  }
  const has = (meaning: Meaning) => meant.has(meaning);
  const turns = has('turned') || has('left') || has('right') || has('half');
  const changes = (
    [
      'grey',
      'sepia',
      'lighter',
      'darker',
      'softer',
      'sharper',
      'warmer',
      'colder',
      'negative',
    ] as const
  ).filter(has);
  // A blurred ground takes somebody who sees what stands before it.
  if (has('freed')) return changes.length === 0 && !turns ? ['freed'] : undefined;
  return [
    ...changes,
    ...(has('mirrored') ? [has('upright') ? ('upsideDown' as const) : ('mirrored' as const)] : []),
    ...(turns && !has('mirrored') ? [directionOf(has)] : []),
  ];
}

const directionOf = (has: (meaning: Meaning) => boolean): Change =>
  has('half') ? 'half' : has('left') ? 'left' : 'right';

const meaningOf = (word: string) =>
  MEANINGS.find(({ beginnings }) =>
    beginnings.some((one) => (one.startsWith('=') ? word === one.slice(1) : word.startsWith(one))),
  )?.meaning;
