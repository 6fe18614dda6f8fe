/*
 * Holds eight drawings of school objects and places. Most are single lists of shapes, with
 * repeated lines computed from a row number, while the library fills its shelves through a helper
 * that turns widths and heights into books. Ready-made props such as pencils and stacks of books
 * are mixed in with the local shapes. As the lists run from back to front, containers like the
 * pencil cup come after what stands in them.
 */
import { books, FLOOR, pencil, plant, rowsOf, sheet } from '../props.ts';
import { box, disc, form, line, placed, star, type Paint, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

/**
 * The text lines step down by 22 and bend with the page. The last one stops at x 190 instead of
 * 236, like the end of a paragraph. The two pages and the shade share the fold from 300,148 to
 * 300,336, so it has to be changed in all three paths.
 */
const book: Subject = {
  label: 'Livre ouvert',
  concept: 'lecture',
  tags: 'livre lire page book reading read Buch lesen Lektüre libro leggere lettura leer lectura livro ler leitura',
  drawing: [
    box('main', 98, 132, 404, 206, 14),
    form('paper', 'M300 148C258 118 176 112 114 126V318C178 306 258 310 300 336Z'),
    form('paper', 'M300 148C342 118 424 112 486 126V318C422 306 342 310 300 336Z'),
    form('shade', 'M300 148C286 138 270 131 252 126V312C272 317 288 326 300 336Z'),
    ...[0, 1, 2, 3, 4, 5].map((row) =>
      line(
        'soft',
        5,
        `M138 ${158 + row * 22}C176 ${152 + row * 22} 206 ${154 + row * 22} ${row === 5 ? 190 : 236} ${162 + row * 22}`,
      ),
    ),
    disc('spark', 440, 168, 18),
    form('light', 'M334 246L376 186L408 226L432 200L462 240V252C420 246 376 250 334 262Z'),
    line('soft', 5, 'M338 284C376 272 420 270 462 276'),
    form('spark', 'M196 120H224V196L210 182L196 196Z'),
    star('spark', 300, 78, 20),
    star('light', 236, 92, 11),
    star('light', 364, 92, 11),
  ],
};

/**
 * Stands books side by side from x to the right, with their bottoms on y. Nothing checks that they
 * fit: the caller keeps the sum of the widths and the tallest book within the shelf. Widths must
 * exceed 10 and heights should be at least 24, or the label band does not fit on the spine.
 */
const shelf = (
  x: number,
  y: number,
  row: readonly (readonly [number, number, Paint])[],
): Shape[] => {
  // Kept outside the callback so that it carries the running edge from one book to the next.
  let at = x;
  return row.flatMap(([w, h, paint]) => {
    // Advancing first makes this the right edge, which is why the left edge below is at - w.
    at += w;
    // For x 134 and y 194, the entry 28 by 92 gives a book at 134,102 and a band at 139,116 that
    // is 18 wide; the next book then starts at 162.
    return [box(paint, at - w, y - h, w, h, 3), box('paper', at - w + 5, y - h + 14, w - 10, 10)];
  });
};

/**
 * The shelves' y values are the bottoms of the back panels: 72 + 122 = 194 and 208 + 128 = 336.
 * The first row ends at 134 + 138 = 272, which leaves room for the globe before the next row
 * starts at 388. The plant gets 336 as its height so that it stands on the shelf, not on the
 * floor.
 */
const library: Subject = {
  label: 'Bibliothèque',
  concept: 'documentation',
  tags: 'livres étagère savoir library books shelf knowledge Bibliothek Bücher Regal Wissen biblioteca libri sapere libros saber livros estante',
  drawing: [
    box('other', 110, 58, 380, 292, 8),
    box('back', 124, 72, 352, 122, 3),
    box('back', 124, 208, 352, 128, 3),
    ...shelf(134, 194, [
      [28, 92, 'main'],
      [22, 104, 'light'],
      [34, 84, 'spark'],
      [24, 98, 'deep'],
      [30, 90, 'main'],
    ]),
    disc('light', 336, 150, 30),
    line('ink', 4, 'M336 112A38 38 0 0 1 336 188M336 188V194M316 194H356'),
    ...shelf(388, 194, [
      [26, 100, 'deep'],
      [32, 82, 'paper'],
      [20, 96, 'spark'],
    ]),
    plant(172, 336, 0.72),
    ...shelf(222, 336, [
      [30, 98, 'paper'],
      [26, 106, 'main'],
      [22, 88, 'spark'],
      [34, 102, 'light'],
      [24, 92, 'deep'],
      [30, 108, 'main'],
    ]),
    placed(424, 336, [form('light', 'M0 0L-8-92L18-96L30 0Z')]),
  ],
};

/**
 * The triangle's height drops from 212,110 to the middle of its base, with a right-angle mark of
 * 14 beside it. The pieces of chalk end at y 292, exactly on top of the ledge.
 */
const blackboard: Subject = {
  label: 'Tableau de classe',
  concept: 'cours',
  tags: 'école classe leçon enseigner school class lesson board teach Schule Klasse Unterricht Tafel scuola lezione lavagna escuela clase pizarra escola aula quadro',
  drawing: [
    line('other', 10, 'M170 290L140 350M430 290L460 350'),
    box('other', 108, 62, 384, 236, 10),
    box('deep', 122, 76, 356, 208, 4),
    line('paper', 5, 'M152 214L212 110L272 214Z'),
    line('paper', 4, 'M212 110V214M212 200H226V214'),
    line('paper', 5, 'M308 116H444M308 146H412M308 176H432'),
    line('spark', 5, 'M308 214H372'),
    line('paper', 4, 'M152 248H272'),
    box('tan', 238, 292, 124, 12, 3),
    box('paper', 256, 284, 30, 8, 3),
    box('spark', 292, 284, 20, 8, 3),
    books(532),
    disc('spark', 530, 262, 19),
    line('ink', 4, 'M530 244C530 236 534 230 540 228'),
  ],
};

/**
 * The cap's lower part comes before the board, which hides its straight top edge at y 198. The two
 * books meet at local y -34. The scroll is drawn around its centre, so turning it by -12 leaves it
 * where it is.
 */
const graduation: Subject = {
  label: 'Diplôme obtenu',
  concept: 'réussite',
  tags: 'études université remise études graduation university degree success Abschluss Universität Erfolg laurea università successo graduación universidad éxito formatura universidade sucesso',
  drawing: [
    placed(300, FLOOR, [
      box('light', -128, -34, 256, 34, 6),
      box('paper', -112, -26, 240, 18, 2),
      box('main', -112, -66, 228, 32, 6),
      box('paper', -98, -58, 214, 16, 2),
    ]),
    form('deep', 'M226 198V256C250 286 350 286 374 256V198Z'),
    form('shade', 'M310 198H374V256C360 272 334 278 310 278Z'),
    form('main', 'M300 92L468 168L300 244L132 168Z'),
    disc('spark', 300, 168, 8),
    line('spark', 6, 'M300 168L420 192V246'),
    form('spark', 'M410 244H430L436 286H404Z'),
    placed(
      486,
      326,
      [
        box('paper', -50, -20, 100, 40, 20),
        disc('soft', 42, 0, 14),
        box('spark', -12, -21, 16, 42),
      ],
      1,
      -12,
    ),
    star('spark', 164, 88, 15),
    star('light', 446, 96, 11),
  ],
};

/**
 * Paper and border line are each inset by 16 from the shape outside them, from 112 to 128 to 144.
 * The seal is layered as ribbon, star, disc and tick, and only that order leaves the tick visible.
 */
const certificate: Subject = {
  label: 'Certificat',
  concept: 'attestation',
  tags: 'diplôme preuve compétence certificate proof skill award Zertifikat Nachweis Urkunde attestato certificato certificado diploma prova',
  drawing: [
    box('other', 112, 62, 376, 274, 8),
    box('paper', 128, 78, 344, 242, 4),
    line('light', 4, 'M144 94H456V304H144Z'),
    star('spark', 300, 122, 16),
    line('main', 11, 'M218 162H382'),
    line('soft', 6, 'M190 194H410M208 216H392M230 238H370'),
    line('ink', 4, 'M178 282C190 262 198 290 208 274S226 286 246 274'),
    line('soft', 3, 'M170 292H258'),
    form('main', 'M374 276L360 344L390 328L420 344L406 276Z'),
    star('spark', 390, 268, 40, 14),
    disc('paper', 390, 268, 20),
    line('main', 6, 'M381 268L388 275L400 261'),
  ],
};

/**
 * The pencils come before the cup, whose front hides their lower ends. The label follows the shade
 * so that it stays evenly coloured. The six rings run from x 298 to 318 and so straddle the
 * notebook's edge at 306.
 */
const pencils: Subject = {
  label: 'Matériel scolaire',
  concept: 'écriture',
  tags: 'crayon règle écrire cahier pencil ruler write notebook Stift Lineal schreiben Heft matita righello scrivere quaderno lápiz regla escribir cuaderno lápis régua escrever caderno',
  drawing: [
    box('paper', 306, 196, 168, 154, 8),
    ...rowsOf(340, 226, 116, 5, 22),
    ...[0, 1, 2, 3, 4, 5].map((at) => line('other', 5, `M298 ${214 + at * 24}H318`)),
    form('other', 'M330 190L472 110L486 134L344 214Z'),
    line(
      'ink',
      3,
      'M352 178L358 188M372 167L378 177M392 156L398 166M412 144L418 154M432 133L438 143',
    ),
    placed(212, 236, [
      pencil(-44, -104, 110, 171, 'main'),
      pencil(2, -136, 130, 181, 'spark'),
      pencil(46, -92, 96, 190, 'light'),
    ]),
    box('other', 150, 216, 124, 134, 10),
    box('shade', 230, 216, 44, 134, 10),
    box('paper', 150, 250, 124, 26),
    star('spark', 212, 263, 10),
    placed(500, 326, [box('spark', -26, -24, 54, 48, 8), box('paper', -26, -24, 22, 48, 8)]),
  ],
};

/**
 * The side pockets come first and reach 22 under the body on either side, so no gap shows. The
 * shade repeats the right-hand outline of the body and must follow any change to it.
 */
const backpack: Subject = {
  label: 'Sac d’école',
  concept: 'rentrée',
  tags: 'sac cartable élève backpack schoolbag pupil student Rucksack Schultasche Schüler zaino scuola alunno mochila escuela alumno aluno',
  drawing: [
    line('deep', 14, 'M262 92C262 48 338 48 338 92'),
    box('other', 168, 200, 50, 118, 20),
    box('other', 382, 200, 50, 118, 20),
    form('main', 'M196 350V170C196 110 238 78 300 78S404 110 404 170V350Z'),
    form('shade', 'M352 350V96C386 110 404 136 404 170V350Z'),
    form('light', 'M214 178C214 128 250 100 300 100S386 128 386 178V196H214Z'),
    box('spark', 286, 182, 28, 36, 6),
    box('deep', 220, 234, 160, 98, 18),
    line('paper', 5, 'M236 260H364'),
    box('spark', 340, 258, 8, 24, 3),
    books(494),
    placed(120, FLOOR, [
      box('light', -22, -104, 44, 104, 12),
      box('deep', -14, -122, 28, 20, 5),
      box('paper', -22, -74, 44, 34),
    ]),
  ],
};

/**
 * Rows are 50 apart. Row 2 is the wrong answer: its cross has fixed coordinates that match the box
 * from y 220 to 248, so choosing another row means rewriting that path as well. The ticks are
 * computed from the row, and odd and even rows get different line lengths.
 */
const exam: Subject = {
  label: 'Examen',
  concept: 'évaluation',
  tags: 'test quiz contrôle note liste exam check grade list Prüfung Test Note Liste esame verifica voto examen prueba nota exame teste avaliação',
  drawing: [
    box('other', 182, 66, 236, 284, 14),
    box('paper', 200, 92, 200, 240, 4),
    box('soft', 252, 52, 96, 34, 10),
    disc('paper', 300, 62, 7),
    ...[0, 1, 2, 3].flatMap((row) => [
      box(row === 2 ? 'spark' : 'main', 218, 120 + row * 50, 28, 28, 7),
      line(
        'paper',
        5,
        row === 2
          ? 'M226 228L238 240M238 228L226 240'
          : `M224 ${134 + row * 50}L230 ${140 + row * 50}L240 ${128 + row * 50}`,
      ),
      line(
        'soft',
        6,
        `M264 ${128 + row * 50}H${row % 2 ? 352 : 378}M264 ${144 + row * 50}H${row % 2 ? 372 : 330}`,
      ),
    ]),
    pencil(424, 336, 150, 24),
    ...sheet(78, 236, 82, 114, 3),
    line('spark', 6, 'M100 322L113 334L138 306'),
  ],
};

/**
 * The names double as keys in SUBJECTS, where they must stay distinct from those of the other
 * records.
 */
export const school = {
  book,
  library,
  blackboard,
  graduation,
  certificate,
  pencils,
  backpack,
  exam,
};
