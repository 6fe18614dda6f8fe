/*
 * Holds six drawings about aims, effort and results, made mostly of plain shapes in absolute
 * coordinates. Small parts that repeat, such as trees and confetti, are drawn around their own
 * origin and placed several times. List order serves as depth, and several shades and caps reuse
 * points of the outline beneath them, so those outlines cannot be changed alone.
 */
import { FLOOR, plant } from '../props.ts';
import { box, disc, form, line, oval, placed, star, type Paint, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

/**
 * The rings must run from largest to smallest, since a later large disc would hide the smaller
 * ones. The radius drops by 30 from 138 to 48, and the arrow's shaft starts at the shared centre
 * 290,190.
 */
const target: Subject = {
  label: 'Cible',
  concept: 'objectif',
  tags: 'but viser précision résultat target goal aim result Ziel Ergebnis treffen obiettivo bersaglio risultato objetivo diana resultado meta alvo',
  drawing: [
    line('other', 15, 'M232 296L192 346M348 296L388 346'),
    disc('main', 290, 190, 138),
    disc('paper', 290, 190, 108),
    disc('main', 290, 190, 78),
    disc('paper', 290, 190, 48),
    disc('spark', 290, 190, 22),
    form('shade', 'M290 52A138 138 0 0 1 290 328A170 170 0 0 0 290 52Z'),
    line('deep', 9, 'M290 190L446 88'),
    form('spark', 'M428 100L438 62L480 36L474 68L504 78L464 106Z'),
    star('light', 108, 104, 14),
    star('spark', 138, 66, 9),
    plant(508, FLOOR, 0.9),
  ],
};

/**
 * The bars end on y 350, as in 270 + 80 and 128 + 222. The shade strips look up the same tops and
 * heights by index, so the bars and both arrays must change together; the second strip starts at
 * 200 + 42 = 242 and ends at 262 with its bar. The fallbacks to 0 are not reached with these four
 * entries. Discs mark the first three points of the curve, while the last carries the arrow head.
 */
const growth: Subject = {
  label: 'Croissance',
  concept: 'progression',
  tags: 'graphique chiffres résultats hausse growth chart figures increase Wachstum Diagramm Zahlen crescita grafico cifre crecimiento gráfico crescimento números',
  drawing: [
    box('light', 114, 270, 62, 80, 6),
    box('main', 200, 226, 62, 124, 6),
    box('light', 286, 184, 62, 166, 6),
    box('main', 372, 128, 62, 222, 6),
    ...[114, 200, 286, 372].map((x, at) =>
      box('shade', x + 42, [270, 226, 184, 128][at] ?? 0, 20, [80, 124, 166, 222][at] ?? 0),
    ),
    line('spark', 11, 'M118 222L212 166L290 134L424 60'),
    form('spark', 'M402 44L454 42L430 88Z'),
    ...[
      [118, 222],
      [212, 166],
      [290, 134],
    ].map(([x = 0, y = 0]) => disc('paper', x, y, 10)),
    plant(502),
  ],
};

/**
 * The flame comes first and the cloud after the hull, so the cloud hides the flame's lower end.
 * The nose and the shade both start from the hull's tip at 300,28 and have to move with it.
 */
const rocket: Subject = {
  label: 'Fusée',
  concept: 'lancement',
  tags: 'démarrage projet espace ambition rocket launch start space Rakete Start Weltraum Projekt razzo lancio spazio progetto cohete lanzamiento espacio proyecto foguetão lançamento espaço',
  drawing: [
    form('spark', 'M270 262C262 300 282 318 300 346C318 318 338 300 330 262Z'),
    form('haze', 'M284 262C280 288 290 298 300 316C310 298 320 288 316 262Z'),
    form('deep', 'M250 178C212 200 204 236 210 272L258 246Z'),
    form('deep', 'M350 178C388 200 396 236 390 272L342 246Z'),
    form('paper', 'M300 28C352 70 368 128 346 262H254C232 128 248 70 300 28Z'),
    form('main', 'M300 28C324 48 340 70 348 98H252C260 70 276 48 300 28Z'),
    form('shade', 'M300 28C352 70 368 128 346 262H316C336 160 334 84 300 28Z'),
    disc('main', 300, 146, 28),
    disc('light', 300, 146, 18),
    box('other', 262, 238, 76, 24, 6),
    form(
      'paper',
      'M140 350A34 34 0 0 1 190 320A46 46 0 0 1 266 326A38 38 0 0 1 334 326A46 46 0 0 1 410 320A34 34 0 0 1 460 350Z',
    ),
    star('spark', 150, 112, 15),
    star('light', 458, 90, 13),
    star('light', 122, 206, 9),
    star('spark', 484, 206, 10),
  ],
};

/**
 * The snow cap's outer corners lie on the slopes: 52 to the right of the peak the side has dropped
 * about 69, from 88 to 157. Steeper slopes need new corners. The trees stand on local y 0, and
 * their size alternates between 0.8 and 1 by index.
 */
const summit: Subject = {
  label: 'Sommet',
  concept: 'défi',
  tags: 'montagne réussir effort drapeau summit mountain challenge flag success Gipfel Berg Herausforderung Erfolg vetta montagna sfida cima montaña desafío montanha desafio',
  drawing: [
    disc('spark', 148, 116, 36),
    form('light', 'M300 350L430 160L560 350Z'),
    form('paper', 'M430 160L464 210L442 204L428 222L412 206L396 210Z'),
    form('main', 'M60 350L280 88L478 350Z'),
    form('shade', 'M280 88L478 350H330L300 230Z'),
    form('paper', 'M280 88L332 157L306 150L286 178L262 154L226 152Z'),
    line('deep', 7, 'M280 90V26'),
    form('spark', 'M283 28L340 44L283 62Z'),
    line('paper', 6, 'M196 344C250 320 170 302 222 284S294 262 256 240S276 206 276 190'),
    ...[92, 124, 492, 528].map((x, at): Shape =>
      placed(
        x,
        FLOOR,
        [box('tan', -4, -16, 8, 16), form('deep', 'M0-72L22-14H-22Z')],
        at % 2 ? 1 : 0.8,
      ),
    ),
  ],
};

/**
 * The box is centred on its own origin, from -8 to 8 and from -4 to 4, so the turn spins it in
 * place around x, y.
 */
const confetti = (paint: Paint, x: number, y: number, turn: number): Shape =>
  placed(x, y, [box(paint, -8, -4, 16, 8, 2)], 1, turn);

/**
 * The handles come first because their inner ends, at 236,188 and 364,188, lie inside the cup and
 * are covered by it. Stem and base overlap by 2, from y 278 to 280, so no gap shows between them.
 */
const trophy: Subject = {
  label: 'Trophée',
  concept: 'victoire',
  tags: 'coupe gagner prix champion trophy cup win prize Pokal gewinnen Preis Sieg trofeo coppa vincere premio copa ganar victoria troféu taça ganhar prémio',
  drawing: [
    line('spark', 15, 'M220 96H166C166 156 190 186 236 188M380 96H434C434 156 410 186 364 188'),
    form('spark', 'M212 66H388C388 166 366 226 300 232C234 226 212 166 212 66Z'),
    form('shade', 'M340 66H388C388 166 366 226 300 232C340 204 346 130 340 66Z'),
    box('spark', 202, 54, 196, 20, 8),
    star('paper', 294, 140, 34),
    form('spark', 'M286 230H314L324 280H276Z'),
    box('other', 240, 278, 120, 24, 5),
    box('deep', 216, 302, 168, 48, 6),
    box('paper', 260, 316, 80, 20, 4),
    confetti('main', 118, 92, 20),
    confetti('light', 146, 176, -30),
    confetti('spark', 88, 250, 40),
    confetti('light', 474, 84, -20),
    confetti('main', 500, 170, 35),
    confetti('spark', 460, 244, -15),
    confetti('light', 528, 262, 20),
  ],
};

/**
 * The boards are painted over the post, and each white line runs at the middle height of its
 * board, for example 94 between 66 and 122. Moving a board therefore means moving its line too.
 */
const signpost: Subject = {
  label: 'Carrefour',
  concept: 'orientation',
  tags: 'choix chemin direction décision choice path direction decision Wegweiser Wahl Richtung Entscheidung scelta strada direzione decisione elección camino decisión escolha caminho decisão',
  drawing: [
    form('light', 'M40 350C110 270 210 270 270 350Z'),
    form('light', 'M340 350C400 284 500 284 560 350Z'),
    box('tan', 288, 44, 24, 306, 6),
    form('main', 'M204 66H402L436 94L402 122H204A8 8 0 0 1 196 114V74A8 8 0 0 1 204 66Z'),
    line('paper', 8, 'M226 94H366'),
    form('spark', 'M398 136H212L178 164L212 192H398A8 8 0 0 0 406 184V144A8 8 0 0 0 398 136Z'),
    line('paper', 8, 'M238 164H376'),
    form('other', 'M224 206H378L410 232L378 258H224A8 8 0 0 1 216 250V214A8 8 0 0 1 224 206Z'),
    line('paper', 8, 'M244 232H340'),
    disc('tan', 300, 42, 17),
    oval('haze', 488, 90, 44, 16),
    oval('haze', 108, 120, 38, 14),
  ],
};

/**
 * Key order matters here: the spread in SUBJECTS keeps it.
 */
export const progress = { target, growth, rocket, summit, trophy, signpost };
