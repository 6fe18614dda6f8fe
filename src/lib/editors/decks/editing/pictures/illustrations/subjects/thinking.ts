/*
 * Holds four drawings about thinking and asking, and builds jigsaw pieces from a short description
 * of their sides. That builder writes one closed path out of relative steps, so a knob and a
 * hollow of neighbouring pieces share the same curve. The other drawings are plain lists from back
 * to front.
 */
import { bubble, books, dots, FLOOR, plant } from '../props.ts';
import { box, disc, form, gear, line, placed, star, type Paint, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

/**
 * The rays are one vertical line turned around 300,168 in steps of 35, which keeps them at equal
 * distance from the bulb. The bulb's outline is painted twice, in haze and then in spark, so both
 * paths must change together.
 */
const idea: Subject = {
  label: 'Idée',
  concept: 'créativité',
  tags: 'ampoule lumière innovation idea bulb light innovation Idee Glühbirne Licht lampadina luce innovazione bombilla luz innovación lâmpada ideia inovação',
  drawing: [
    ...[-70, -35, 0, 35, 70].map((turn) =>
      placed(300, 168, [line('spark', 8, 'M0-128V-152')], 1, turn),
    ),
    form('haze', 'M262 268C262 236 204 220 204 164A96 96 0 0 1 396 164C396 220 338 236 338 268Z'),
    form('spark', 'M262 268C262 236 204 220 204 164A96 96 0 0 1 396 164C396 220 338 236 338 268Z'),
    form(
      'shade',
      'M338 78C410 112 412 196 362 232C346 246 338 254 338 268H312C330 220 368 168 338 78Z',
    ),
    line('paper', 7, 'M284 268V202L264 176M316 268V202L336 176M284 202C294 186 306 186 316 202'),
    line('paper', 9, 'M232 152C236 132 248 118 266 110'),
    box('deep', 258, 268, 84, 18, 6),
    box('other', 262, 290, 76, 16, 6),
    box('deep', 268, 310, 64, 16, 6),
    form('other', 'M282 326H318L310 342H290Z'),
    books(464),
    plant(124),
  ],
};

/** Four sides of a piece, each flat, with a knob or with a hollow for one. */
function piece(
  paint: Paint,
  x: number,
  y: number,
  sides: readonly (-1 | 0 | 1)[],
  turn = 0,
): Shape {
  const side = 104;
  const edges = sides.map((knob, at) => {
    // The sides go clockwise from the top left: top, right, bottom, left. Four sides of equal
    // length bring the path back to its start.
    const along = [
      [1, 0],
      [0, 1],
      [-1, 0],
      [0, -1],
    ][at] ?? [0, 0];
    // Turns a step along the side and away from the piece into x and y. On the top side, out 26
    // gives y -26, which is upwards; on the right side it gives x 26.
    const to = (forward: number, out: number) => {
      const [dx = 0, dy = 0] = along;
      return `${dx * forward + dy * out} ${dy * forward - dx * out}`;
    };
    if (knob === 0) return `l${to(side, 0)}`;
    const out = knob * 26;
    // The parts add up to the side, 38 + 28 + 38 = 104, and must keep doing so. The control points
    // lie 10 beyond both ends of the 28 wide neck, which makes the knob bulge; a negative out
    // mirrors it into the matching hollow.
    return `l${to(38, 0)}c${to(-10, out)} ${to(38, out)} ${to(28, 0)}l${to(38, 0)}`;
  });
  // Starting half a side up and to the left puts the centre on x, y, which is also the point of
  // the turn.
  return placed(x, y, [form(paint, `M${-side / 2} ${-side / 2}${edges.join('')}Z`)], 1, turn);
}

/**
 * Joined pieces sit 104 apart, one side length, with a knob facing a hollow: the right side of the
 * first is 1 and the left side of the second is -1. The last piece has the two knobs that fit the
 * open corner, but is set apart and tilted by 14.
 */
const puzzle: Subject = {
  label: 'Puzzle',
  concept: 'résolution de problèmes',
  tags: 'problème solution pièce ensemble problem solution piece jigsaw Problem Lösung Teil problema soluzione pezzo solución pieza solução peça',
  drawing: [
    piece('main', 226, 298, [1, 1, 0, 0]),
    piece('light', 330, 298, [-1, 0, 0, -1]),
    piece('other', 226, 194, [0, -1, -1, 0]),
    piece('spark', 366, 140, [0, 0, 1, 1], 14),
    line('ink', 4, 'M450 116C464 124 470 138 470 152M462 92C484 104 496 128 496 152'),
    plant(492),
    star('light', 128, 120, 13),
    star('spark', 158, 84, 9),
  ],
};

/**
 * The thought bubble's corner radius of 31 is half its height of 62, which gives it round ends.
 * The gears have to stay inside the head by their own positions.
 */
const reflection: Subject = {
  label: 'Réflexion',
  concept: 'pensée critique',
  tags: 'penser tête cerveau stratégie think head brain strategy mind denken Kopf Gehirn Strategie pensare testa cervello strategia pensar cabeza cerebro estrategia cabeça cérebro',
  drawing: [
    form(
      'main',
      'M218 350V296C180 270 158 232 158 184C158 108 214 58 290 58C362 58 412 104 416 170L442 224C446 232 442 240 432 240H414V282C414 302 400 314 380 314H344V350Z',
    ),
    form('shade', 'M218 350V296C240 312 300 320 344 314V350Z'),
    gear('paper', 262, 168, 56, 9),
    gear('spark', 344, 134, 38, 8),
    gear('light', 338, 212, 32, 8),
    disc('paper', 446, 128, 6),
    disc('paper', 460, 108, 10),
    box('paper', 452, 28, 108, 62, 31),
    ...dots('spark', 484, 59, 22),
    books(506),
  ],
};

/**
 * The magnifier's handle comes before the lens so that its upper end is hidden, and the discs of
 * 40 and 36 leave a rim of 4.
 */
const question: Subject = {
  label: 'Question',
  concept: 'curiosité',
  tags: 'demander aide réponse problème question ask help answer Frage Hilfe Antwort fragen domanda aiuto risposta pregunta ayuda respuesta pergunta ajuda',
  drawing: [
    bubble('main', [150, 52, 270, 214]),
    line('paper', 22, 'M246 126C248 84 324 86 322 132C321 162 286 160 286 192'),
    disc('paper', 286, 228, 13),
    bubble('paper', [388, 214, 136, 90], true),
    line('spark', 9, 'M422 246H490M422 272H466'),
    placed(108, FLOOR, [
      disc('haze', 0, -74, 40),
      line('other', 14, 'M16-42L36 0'),
      disc('paper', 0, -74, 36),
      line('spark', 6, 'M-20-78C-16-92-8-96 0-96'),
    ]),
  ],
};

export const thinking = { idea, puzzle, reflection, question };
