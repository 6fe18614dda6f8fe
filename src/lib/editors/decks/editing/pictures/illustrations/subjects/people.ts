/*
 * Holds six scenes of people working, learning or talking, built mostly from the shared person
 * figure with a position, a look and a size. Furniture and objects are then painted over the
 * figures in absolute coordinates, so moving or resizing a person means moving by hand whatever
 * was fitted to it. The exported record is the first one spread into SUBJECTS, which puts these
 * subjects at the front.
 */
import { bubble, cup, dots, FLOOR, person, plant, rowsOf } from '../props.ts';
import { box, disc, form, line, mirrored, placed, star, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

/**
 * The middle figure comes last and is larger, 1.34 against 1.12, so it stands in front of the
 * other two. The paper triangle at its chest is a separate shape and does not follow it when it
 * moves.
 */
const team: Subject = {
  label: 'Équipe',
  concept: 'collaboration',
  tags: 'groupe collègues ensemble team group colleagues together Team Gruppe Kollegen zusammen squadra gruppo colleghi insieme equipo grupo colegas juntos equipa',
  drawing: [
    person(172, FLOOR, { skin: 'tan', top: 'light', hair: 'long' }, 1.12),
    person(428, FLOOR, { skin: 'fair', top: 'other', hair: 'short', head: 'spark' }, 1.12),
    person(300, FLOOR, { skin: 'brown', top: 'main', hair: 'curls' }, 1.34),
    form('paper', 'M280 236H320L300 262Z'),
    star('spark', 300, 82, 17),
    star('light', 242, 104, 10),
    star('light', 358, 104, 10),
  ],
};

/**
 * The figures come before the table, whose top spans y 286 to 308 and so covers their lower edges
 * at 296 and 302. The cup and the papers come after it and rest at y 286, the height of the table
 * top.
 */
const meeting: Subject = {
  label: 'Réunion',
  concept: 'travail d’équipe',
  tags: 'discussion table bureau meeting discussion office Sitzung Besprechung Tisch Büro riunione discussione ufficio reunión oficina reunião escritório',
  drawing: [
    box('paper', 214, 46, 172, 104, 8),
    line('main', 7, 'M236 126L268 98L296 112L332 76L362 86'),
    disc('spark', 332, 76, 8),
    person(138, 302, { skin: 'brown', top: 'main', hair: 'bun' }),
    person(462, 302, { skin: 'fair', top: 'spark', hair: 'short' }),
    person(246, 296, { skin: 'tan', top: 'light', hair: 'short' }, 0.88),
    person(354, 296, { skin: 'brown', top: 'other', hair: 'long' }, 0.88),
    box('tan', 62, 286, 476, 22, 10),
    line('tan', 14, 'M108 312L92 344M492 312L508 344'),
    box('deep', 262, 234, 76, 50, 6),
    disc('paper', 300, 259, 6),
    box('soft', 250, 280, 100, 7, 3),
    cup(198, 286),
    form('paper', 'M376 286L388 274H440L432 286Z'),
  ],
};

/**
 * The bars share a bottom at y 230, for example 178 + 52 and 108 + 122, so a taller bar needs a
 * smaller y too. The teacher's raised arm is made of loose lines: the hand and forearm repeat the
 * skin paint and the sleeve repeats the top paint, so a change of look must be made in both
 * places.
 */
const teaching: Subject = {
  label: 'Enseignement',
  concept: 'formation',
  tags: 'professeur enseignante cours expliquer teacher teach training explain Lehrer Lehrerin Unterricht erklären Schulung insegnante spiegare formazione profesora enseñar formación professora ensinar formação',
  drawing: [
    box('other', 212, 52, 330, 214, 10),
    box('paper', 226, 66, 302, 186, 4),
    box('light', 250, 178, 34, 52, 3),
    box('main', 296, 146, 34, 84, 3),
    box('spark', 342, 108, 34, 122, 3),
    line('soft', 5, 'M244 232H384'),
    ...rowsOf(408, 112, 96, 5, 26),
    line('other', 10, 'M268 266L246 350M486 266L508 350'),
    line('tan', 17, 'M176 244L226 208'),
    line('other', 5, 'M226 210L290 142'),
    person(136, FLOOR, { skin: 'tan', top: 'main', hair: 'bun' }, 1.3),
    line('main', 26, 'M176 274L194 236'),
    person(330, FLOOR, { skin: 'brown', top: 'deep', hair: 'short' }, 0.56),
    person(424, FLOOR, { skin: 'fair', top: 'spark', hair: 'long', head: 'other' }, 0.56),
  ],
};

/**
 * The cups stand 32 to either side of x 300, on the table top at y 296. The left one is drawn at
 * 0,0 because mirrored already supplies its position.
 */
const conversation: Subject = {
  label: 'Conversation',
  concept: 'dialogue',
  tags: 'discuter échange parler entretien talk exchange interview chat Gespräch reden Austausch dialogo parlare colloquio conversación hablar entrevista conversa falar',
  drawing: [
    bubble('main', [72, 40, 176, 96]),
    line('paper', 8, 'M102 74H218M102 102H180'),
    bubble('paper', [330, 58, 182, 82], true),
    ...dots('spark', 385, 99, 36),
    person(170, FLOOR, { skin: 'brown', top: 'spark', hair: 'curls' }, 1.06),
    person(430, FLOOR, { skin: 'fair', top: 'main', hair: 'long', head: 'other' }, 1.06),
    box('tan', 240, 296, 120, 12, 5),
    line('tan', 10, 'M300 308V346'),
    mirrored(268, 296, [cup(0, 0, 'light')]),
    cup(332, 296, 'light'),
  ],
};

/** Somebody on a screen. */
const tile = (x: number, y: number, ground: Shape, somebody: Shape): Shape[] => [
  ground,
  placed(x, y, [somebody]),
];

/**
 * A figure is drawn at 0,0 and placed on the bottom edge of its tile: 64 + 102 = 166 for the upper
 * row, 180 + 102 = 282 for the lower. The round button overlaps the lower tiles, so it has to come
 * after them.
 */
const videoCall: Subject = {
  label: 'Visioconférence',
  concept: 'travail à distance',
  tags: 'appel vidéo télétravail en ligne video call remote online Videokonferenz Homeoffice Anruf videoconferenza chiamata lavoro a distanza videollamada teletrabajo videochamada teletrabalho',
  drawing: [
    box('deep', 118, 48, 364, 250, 14),
    ...tile(
      210,
      166,
      box('light', 134, 64, 158, 102, 5),
      person(0, 0, { skin: 'tan', top: 'main', hair: 'short' }, 0.54),
    ),
    ...tile(
      390,
      166,
      box('back', 308, 64, 158, 102, 5),
      person(0, 0, { skin: 'brown', top: 'spark', hair: 'bun' }, 0.54),
    ),
    ...tile(
      210,
      282,
      box('paper', 134, 180, 158, 102, 5),
      person(0, 0, { skin: 'fair', top: 'other', hair: 'long', head: 'spark' }, 0.54),
    ),
    ...tile(
      390,
      282,
      box('light', 308, 180, 158, 102, 5),
      person(0, 0, { skin: 'brown', top: 'paper', hair: 'curls' }, 0.54),
    ),
    form('other', 'M274 298H326L334 340H266Z'),
    box('other', 232, 336, 136, 14, 6),
    disc('spark', 300, 284, 14),
    line('paper', 4, 'M293 286C297 280 303 280 307 286'),
    cup(520, FLOOR),
    plant(74, FLOOR, 0.9),
  ],
};

/**
 * The headset is five separate shapes fitted around the head, with its band running from x 206 to
 * 298, centred on the figure's 252. They must come after the figure, and they need refitting if
 * its position or its size of 1.62 changes.
 */
const support: Subject = {
  label: 'Assistance',
  concept: 'service client',
  tags: 'aide casque support téléphone help headset support phone Hilfe Kundendienst Telefon assistenza cliente telefono ayuda soporte teléfono ajuda apoio',
  drawing: [
    person(252, FLOOR, { skin: 'tan', top: 'main', hair: 'short' }, 1.62),
    line('deep', 11, 'M206 140C204 56 300 56 298 140'),
    box('spark', 194, 126, 22, 42, 10),
    box('spark', 288, 126, 22, 42, 10),
    line('deep', 6, 'M299 166C298 186 284 192 268 190'),
    box('deep', 254, 184, 20, 11, 5),
    bubble('paper', [352, 74, 178, 110]),
    line('main', 9, 'M384 112H494M384 142H452'),
    placed(462, 268, [disc('spark', 0, 0, 40), line('paper', 8, 'M-16 2L-5 14L18-12')]),
    plant(92),
  ],
};

export const people = { team, meeting, teaching, conversation, videoCall, support };
