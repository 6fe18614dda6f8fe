/*
 * Holds the drawings for eight school disciplines, each pairing French labels and multilingual
 * search words with a list of shapes. The list runs from back to front, so a shape that should
 * cover another has to come after it. Most coordinates are absolute, while a part with its own
 * origin, such as a vial or a drum, is drawn around 0,0 and then moved by placed. Nothing here
 * draws by itself: the record exported at the end is spread last into SUBJECTS, so a key repeated
 * from another record would replace that entry.
 */
import { bubble, FLOOR, plant } from '../props.ts';
import { box, disc, form, line, oval, placed, star, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

/**
 * The crescent of shade follows the disc: its outer arc has the disc's radius of 116 and its
 * return arc a flatter 130. The land and the shade use absolute coordinates, so moving or resizing
 * the disc means redrawing them as well. The ring reaches down to about y 336, inside the small
 * stem box from 328 to 338, which is what joins it to the foot.
 */
const globe: Subject = {
  label: 'Globe terrestre',
  concept: 'géographie',
  tags: 'monde terre pays voyage world earth country travel Welt Erde Land Reise mondo terra paese viaggio mundo tierra país viaje viagem',
  drawing: [
    line('other', 12, 'M300 40A148 148 0 1 1 196 294'),
    disc('light', 290, 184, 116),
    form(
      'main',
      'M196 118C224 92 262 76 286 80C292 98 262 104 268 122C276 142 244 142 240 162C236 184 208 178 184 156C186 142 190 130 196 118Z',
    ),
    form(
      'main',
      'M236 196C262 188 288 204 284 226C280 250 262 264 256 290C230 282 218 252 216 230C214 214 222 200 236 196Z',
    ),
    form(
      'main',
      'M320 106C346 96 372 108 386 122C398 138 404 154 406 176C390 184 372 174 364 190C356 212 372 232 352 246C336 240 340 214 326 198C312 182 304 160 316 146C326 134 310 118 320 106Z',
    ),
    form('shade', 'M344 82A116 116 0 0 1 258 296A130 130 0 0 0 344 82Z'),
    box('other', 282, 328, 14, 10),
    form('other', 'M222 350C226 334 252 330 289 330S352 334 356 350Z'),
    form('spark', 'M338 118C326 98 328 78 346 78S366 98 354 118L346 130Z'),
    disc('paper', 346, 97, 7),
    plant(492),
  ],
};

/**
 * The tube is drawn upright around its own origin and then turned by 14 as one group, so its boxes
 * can stay straight rectangles. The vial on the right has its bottom at local y 0, which sets it
 * on the floor. Its liquid repeats the corner radius of 10 used by the glass, otherwise the colour
 * would stick out at the corners.
 */
const microscope: Subject = {
  label: 'Microscope',
  concept: 'sciences',
  tags: 'biologie recherche laboratoire science biology research lab Mikroskop Biologie Forschung Labor microscopio biologia ricerca laboratorio biología investigación microscópio pesquisa ciência',
  drawing: [
    form(
      'main',
      'M316 130C396 140 432 208 412 274C404 300 390 316 372 328H318C354 312 374 284 374 250C374 212 350 184 310 176Z',
    ),
    box('deep', 196, 322, 234, 28, 10),
    box('other', 206, 254, 140, 16, 5),
    box('light', 244, 246, 62, 8),
    placed(
      274,
      166,
      [
        box('other', -26, -108, 52, 30, 6),
        box('main', -32, -82, 64, 108, 10),
        form('shade', 'M10-82H32V26H10Z'),
        box('light', -32, -56, 64, 12),
        box('other', -20, 26, 40, 26, 3),
        box('spark', -10, 52, 20, 20, 3),
      ],
      1,
      14,
    ),
    disc('spark', 386, 262, 18),
    disc('paper', 386, 262, 7),
    box('light', 262, 276, 26, 30, 5),
    placed(492, FLOOR, [
      box('paper', -26, -110, 52, 110, 10),
      form('spark', 'M-26-56H26V-10A10 10 0 0 1 16 0H-16A10 10 0 0 1-26-10Z'),
      box('soft', -32, -118, 64, 12, 5),
      disc('paper', -6, -34, 6),
      disc('paper', 9, -20, 4),
    ]),
    placed(112, 246, [
      disc('paper', 0, 0, 46),
      disc('light', -14, -10, 14),
      disc('spark', 14, -14, 8),
      disc('main', 10, 16, 12),
      disc('light', -16, 20, 7),
    ]),
  ],
};

/**
 * The liquid's top corners lie on the sloping glass: at y 236 the left side, running from 262,188
 * to 178,320, has reached about x 232. The oval's half width of 68 comes from the same level, so a
 * new level changes all of these numbers. In the three tubes the liquid starts 8 lower each time
 * and is 8 shorter, as in 256 + 72, 264 + 64 and 272 + 56, so it always ends at 328 with the tube.
 * The upper bar is painted again after the tubes so that it passes in front of them.
 */
const flask: Subject = {
  label: 'Expérience de chimie',
  concept: 'chimie',
  tags: 'expérience réaction fiole chemistry experiment reaction Chemie Experiment Versuch chimica esperimento química experimento experiência',
  drawing: [
    form(
      'paper',
      'M262 90H338V188L422 320C432 338 422 350 404 350H196C178 350 168 338 178 320L262 188Z',
    ),
    form('main', 'M232 236H368L422 320C432 338 422 350 404 350H196C178 350 168 338 178 320Z'),
    form('shade', 'M330 236H368L422 320C432 338 422 350 404 350H362C374 330 350 276 330 236Z'),
    oval('light', 300, 236, 68, 9),
    box('soft', 250, 76, 100, 18, 9),
    disc('light', 256, 298, 16),
    disc('paper', 306, 272, 9),
    disc('spark', 318, 316, 13),
    disc('light', 360, 300, 7),
    disc('spark', 290, 50, 12),
    disc('light', 322, 30, 8),
    line('soft', 5, 'M286 118V176'),
    box('other', 446, 234, 124, 14, 4),
    box('other', 456, 326, 104, 24, 4),
    ...[472, 508, 544].flatMap((x, at): Shape[] => [
      box('paper', x - 11, 206, 22, 122, 11),
      box(at === 1 ? 'spark' : at ? 'light' : 'main', x - 11, 256 + at * 8, 22, 72 - at * 8, 11),
    ]),
    box('other', 446, 234, 124, 12, 4),
    placed(104, FLOOR, [
      form('paper', 'M-36-96H36V-12A12 12 0 0 1 24 0H-24A12 12 0 0 1-36-12Z'),
      form('spark', 'M-36-52H36V-12A12 12 0 0 1 24 0H-24A12 12 0 0 1-36-12Z'),
      line('soft', 4, 'M12-80H36M20-66H36M12-38H36M20-24H36'),
    ]),
  ],
};

/**
 * The hinge disc follows the two legs and hides their upper ends. The keypad is a grid of three
 * rows and three columns with steps of 30 and 28; its last column ends at 456 + 60 + 24 = 540,
 * level with the right edge of the display. The outer flatMap joins the rows into one flat list of
 * boxes.
 */
const geometry: Subject = {
  label: 'Géométrie',
  concept: 'mathématiques',
  tags: 'maths calcul compas équerre maths geometry compass calculation Mathematik Rechnen Zirkel matematica geometria compasso calcolo matemáticas geometría compás cálculo matemática',
  drawing: [
    form('light', 'M66 350V128L288 350Z'),
    form('back', 'M112 306V228L190 306Z'),
    line('ink', 3, 'M66 172H82M66 206H76M66 240H82M66 274H76M66 308H82'),
    line('spark', 5, 'M408 350A176 176 0 0 0 210 226'),
    line('soft', 16, 'M316 116L244 320'),
    line('main', 16, 'M324 116L398 320'),
    form('deep', 'M236 314L252 320L232 350Z'),
    form('spark', 'M389 321L406 315L410 350Z'),
    box('deep', 309, 54, 22, 40, 6),
    disc('main', 320, 112, 26),
    disc('paper', 320, 112, 9),
    box('other', 442, 192, 112, 158, 12),
    box('paper', 456, 208, 84, 34, 4),
    line('main', 6, 'M500 225H528'),
    ...[0, 1, 2].flatMap((row) =>
      [0, 1, 2].map((column) =>
        box(column === 2 ? 'spark' : 'paper', 456 + column * 30, 256 + row * 28, 24, 20, 5),
      ),
    ),
  ],
};

/**
 * The five upper staff lines are cut between x 278 and 324 to leave the fold free, and lose 2 at
 * each outer end per row to follow the slanting pages: row 0 spans 190 to 412, row 4 spans 198 to
 * 404. The two lower lines have fixed ends. In the drum, the oval has the same half width of 48 as
 * the body and comes after it, so it reads as the skin on top.
 */
const music: Subject = {
  label: 'Musique',
  concept: 'éducation musicale',
  tags: 'note partition chanson concert music song score Musik Lied Noten musica canzone spartito música canción canção partitura',
  drawing: [
    line('other', 10, 'M300 250V306M300 300L236 350M300 300L364 350'),
    form('other', 'M148 92H452L430 268H170Z'),
    form(
      'paper',
      'M166 72C210 60 258 64 300 82C342 64 390 60 434 72L418 250C376 240 336 244 300 258C264 244 224 240 182 250Z',
    ),
    form('shade', 'M300 82C314 76 328 72 342 70L332 248C320 250 310 254 300 258Z'),
    ...[0, 1, 2, 3, 4].map((row) =>
      line(
        'soft',
        3,
        `M${190 + row * 2} ${112 + row * 15}H${278}M324 ${112 + row * 15}H${412 - row * 2}`,
      ),
    ),
    ...[0, 1].map((row) => line('soft', 3, `M204 ${206 + row * 15}H278M324 ${206 + row * 15}H400`)),
    oval('main', 214, 158, 11, 8),
    line('main', 5, 'M223 156V112L262 104V146'),
    oval('main', 253, 148, 11, 8),
    oval('spark', 346, 142, 11, 8),
    line('spark', 5, 'M355 140V96'),
    oval('main', 388, 166, 11, 8),
    line('main', 5, 'M397 164V120C402 132 412 132 410 146'),
    placed(500, 190, [
      oval('spark', -26, 44, 18, 13),
      oval('spark', 26, 34, 18, 13),
      line('spark', 8, 'M-11 42V-24L41-34V32'),
    ]),
    placed(104, FLOOR, [
      form('main', 'M-48-74H48V-8C48 4-48 4-48-8Z'),
      oval('paper', 0, -74, 48, 13),
      line('spark', 4, 'M-46-60L-24-4L0-60L24-4L46-60'),
      line('tan', 8, 'M-44-126L14-80M48-130L-4-82'),
    ]),
  ],
};

/**
 * The picture area is the canvas inset by 14 on all sides, giving 178 to 402 across and 96 to 258
 * down. The hills end exactly on those edges by their own coordinates, so a resized canvas needs
 * new paths. The easel legs come before the canvas and the brushes before their pot, which hides
 * the ends that should be out of sight.
 */
const painting: Subject = {
  label: 'Peinture',
  concept: 'arts plastiques',
  tags: 'art dessin couleur créativité paint drawing colour creativity Kunst Malen Farbe Kreativität arte disegno colore creatività dibujo color creatividad pintura desenho cor criatividade',
  drawing: [
    line('other', 12, 'M262 60L186 350M318 60L394 350M290 280V344'),
    box('paper', 164, 82, 252, 190, 4),
    box('light', 178, 96, 224, 162),
    disc('spark', 352, 142, 22),
    form('main', 'M178 258V216L236 154L286 214L316 184L402 258Z'),
    form('deep', 'M178 258V236C226 220 270 236 310 258Z'),
    box('other', 154, 272, 272, 14, 4),
    placed(486, 286, [
      form(
        'tan',
        'M-64 10C-70-34-28-66 18-58C58-50 74-14 60 12C50 30 30 16 20 30C10 46 22 58-4 62C-36 64-60 44-64 10Z',
      ),
      disc('spark', -34, -8, 11),
      disc('main', -8, -34, 11),
      disc('paper', 26, -32, 11),
      disc('deep', -30, 28, 11),
    ]),
    line('other', 7, 'M520 238L466 330'),
    form('spark', 'M456 326L470 334L452 356Z'),
    placed(108, FLOOR, [
      line('tan', 6, 'M-10-66L-26-124M6-66L4-136M18-66L34-118'),
      form('spark', 'M-32-120L-20-124L-32-146Z'),
      form('main', 'M-3-134H11L4-160Z'),
      form('light', 'M28-116L40-112L42-138Z'),
      box('paper', -30, -70, 60, 70, 8),
      box('main', -30, -46, 60, 16),
    ]),
  ],
};

/**
 * The two characters are drawn as strokes, so they depend on no font. The first is centred on x
 * 191, the middle of a bubble that starts at 84 and is 214 wide. The small globe's grid reaches
 * only 43 from the centre of a disc of radius 44, which keeps its lines from running past the
 * edge.
 */
const languages: Subject = {
  label: 'Langues étrangères',
  concept: 'traduction',
  tags: 'parler traduire mot langue language translate speak word Sprache übersetzen sprechen Wort lingua tradurre parlare idioma traducir hablar língua traduzir falar',
  drawing: [
    bubble('main', [84, 66, 214, 168]),
    line('paper', 15, 'M144 198L191 102L238 198M160 166H222'),
    bubble('paper', [314, 130, 202, 160], true),
    line(
      'spark',
      12,
      'M414 152V168M364 176H464M448 180C436 220 408 246 372 262M380 180C392 220 420 246 458 262',
    ),
    placed(234, 306, [
      disc('light', 0, 0, 44),
      line(
        'paper',
        4,
        'M-43 0H43M0-43V43M-37-20H37M-37 20H37M0-43C-34-20-34 20 0 43C34 20 34-20 0-43',
      ),
    ]),
    star('spark', 350, 82, 14),
    star('light', 530, 98, 10),
  ],
};

/**
 * The column positions mirror each other about x 300: with a width of 36 their centres are 168,
 * 242, 358 and 432. Capitals and bases start 7 to the left and are 50 wide, so they overhang
 * equally on both sides. The wall is painted twice with the same bounds, first back and then
 * shade, and both boxes must be resized together.
 */
const history: Subject = {
  label: 'Temple antique',
  concept: 'histoire',
  tags: 'antiquité monument passé culture musée history past museum ancient Geschichte Antike Museum storia antichità museo historia antigüedad história antiguidade museu',
  drawing: [
    box('soft', 96, 330, 408, 20, 3),
    box('paper', 116, 310, 368, 20, 3),
    box('back', 148, 164, 304, 146),
    box('shade', 148, 164, 304, 146),
    box('deep', 272, 214, 56, 96, 3),
    ...[150, 224, 340, 414].flatMap((x): Shape[] => [
      box('paper', x, 170, 36, 140),
      line('soft', 4, `M${x + 12} 184V296M${x + 24} 184V296`),
      box('paper', x - 7, 158, 50, 14, 3),
      box('paper', x - 7, 298, 50, 12, 3),
    ]),
    box('main', 124, 136, 352, 24, 3),
    form('paper', 'M300 52L484 136H116Z'),
    form('main', 'M300 76L418 126H182Z'),
    star('spark', 300, 106, 15),
    plant(538, FLOOR, 0.8),
    placed(66, FLOOR, [
      form('spark', 'M-12-86H12C12-66 30-58 30-32C30-12 16 0 0 0S-30-12-30-32C-30-58-12-66-12-86Z'),
      line('deep', 5, 'M-28-40L-14-30L0-40L14-30L28-40'),
      box('spark', -18, -94, 36, 10, 4),
    ]),
  ],
};

/**
 * The shorthand makes each constant's name its key in SUBJECTS, so renaming a constant also
 * changes the key by which the subject is looked up.
 */
export const fields = { globe, microscope, flask, geometry, music, painting, languages, history };
