import { bubble, dots, FLOOR, plant as potted } from '../props.ts';
import { box, disc, form, line, oval, placed, star, type Paint, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

const windows = (x: number, y: number, columns: number, rows: number, paint: Paint): Shape[] =>
  Array.from({ length: columns * rows }, (_, at) =>
    box(
      at % 7 === 3 ? 'spark' : paint,
      x + (at % columns) * 26,
      y + Math.floor(at / columns) * 32,
      15,
      20,
      2,
    ),
  );

const tree = (x: number, scale = 1): Shape =>
  placed(
    x,
    FLOOR,
    [
      box('tan', -5, -40, 10, 40),
      oval('main', 0, -70, 27, 38),
      line('deep', 4, 'M0-34V-78M0-56L12-68'),
    ],
    scale,
  );

const city: Subject = {
  label: 'Ville',
  concept: 'urbanisme',
  tags: 'immeuble bureau entreprise rue city building office town Stadt Gebäude Haus Firma città edificio palazzo ciudad edificio oficina cidade prédio',
  drawing: [
    box('light', 96, 150, 96, 200, 4),
    ...windows(110, 168, 3, 5, 'paper'),
    box('main', 206, 62, 114, 288, 4),
    box('shade', 290, 62, 30, 288, 4),
    ...windows(224, 84, 3, 7, 'paper'),
    line('deep', 6, 'M262 62V28'),
    box('paper', 334, 118, 92, 232, 4),
    ...windows(346, 136, 3, 6, 'light'),
    box('other', 440, 196, 78, 154, 4),
    ...windows(452, 212, 2, 4, 'paper'),
    box('deep', 246, 308, 34, 42, 3),
    tree(70),
    tree(204, 0.8),
    tree(540, 0.9),
    oval('paper', 452, 92, 44, 15),
    oval('paper', 480, 80, 28, 14),
  ],
};

const plant: Subject = {
  label: 'Jeune pousse',
  concept: 'écologie',
  tags: 'plante nature environnement grandir plant nature environment grow Pflanze Natur Umwelt wachsen pianta natura ambiente crescere planta naturaleza medio ambiente crecer natureza crescer',
  drawing: [
    line('main', 12, 'M270 250C270 200 276 170 268 118'),
    form('light', 'M272 180C330 176 364 140 362 86C300 84 264 124 272 180Z'),
    form('main', 'M270 214C216 214 178 180 178 128C236 126 274 162 270 214Z'),
    line('deep', 4, 'M274 176C292 146 318 120 344 104M268 210C252 180 226 156 198 144'),
    form('main', 'M268 122C250 96 252 66 272 46C294 68 292 100 268 122Z'),
    form('tan', 'M188 272H352L334 350H206Z'),
    form('shade', 'M310 272H352L334 350H300Z'),
    box('tan', 176, 248, 188, 30, 8),
    placed(470, FLOOR, [
      line('spark', 13, 'M-44-96C-60-160 50-160 44-92'),
      line('spark', 15, 'M-44-46L-96-112'),
      form('spark', 'M-112-100L-84-126L-92-132L-122-106Z'),
      form('spark', 'M-52-96H52L60-10A10 10 0 0 1 50 0H-50A10 10 0 0 1-60-10Z'),
      form('shade', 'M24-96H52L60-10A10 10 0 0 1 50 0H20Z'),
    ]),
    line('light', 6, 'M354 222V232M336 206V214M372 206V214'),
    disc('spark', 112, 98, 32),
  ],
};

const turbine = (x: number, scale: number): Shape =>
  placed(
    x,
    FLOOR,
    [
      form('paper', 'M-6-196H6L11 0H-11Z'),
      ...[0, 120, 240].map((turn) =>
        placed(0, -200, [form('paper', 'M0 0C14-30 12-76 0-104C-10-76-10-30 0 0Z')], 1, turn + 14),
      ),
      disc('spark', 0, -200, 10),
    ],
    scale,
  );

const energy: Subject = {
  label: 'Énergies renouvelables',
  concept: 'énergie',
  tags: 'éolienne solaire climat électricité wind solar climate power Energie Wind Sonne Klima Strom energia vento solare clima viento solar electricidad eletricidade',
  drawing: [
    disc('spark', 130, 106, 42),
    ...Array.from({ length: 10 }, (_, at) =>
      placed(130, 106, [line('spark', 6, 'M0-56V-70')], 1, at * 36),
    ),
    form('light', 'M40 350C120 262 260 262 330 350Z'),
    form('main', 'M220 350C310 282 470 282 556 350Z'),
    turbine(410, 1.02),
    turbine(506, 0.76),
    turbine(318, 0.68),
    placed(150, FLOOR, [
      line('other', 9, 'M0 0V-40M-30 0H30'),
      form('deep', 'M-92-22L-56-100H92L56-22Z'),
      line('light', 3.5, 'M-80-48H68M-68-74H80M-43-22L-7-100M6-22L42-100'),
    ]),
  ],
};

const health: Subject = {
  label: 'Santé',
  concept: 'médecine',
  tags: 'cœur soin hôpital bien-être health heart care hospital Gesundheit Herz Pflege Medizin salute cuore cura medicina salud corazón cuidado saúde coração',
  drawing: [
    form(
      'main',
      'M270 318C190 262 128 214 128 146C128 96 164 64 206 64C236 64 258 80 270 104C282 80 304 64 334 64C376 64 412 96 412 146C412 214 350 262 270 318Z',
    ),
    form('shade', 'M334 64C376 64 412 96 412 146C412 214 350 262 270 318C350 230 384 150 334 64Z'),
    line('paper', 11, 'M128 182H210L232 138L266 232L294 160L308 182H412'),
    placed(466, FLOOR, [
      line('deep', 11, 'M-26-108V-120C-26-132 26-132 26-120V-108'),
      box('paper', -68, -108, 136, 108, 14),
      form('shade', 'M36-108H54A14 14 0 0 1 68-94V-14A14 14 0 0 1 54 0H36Z'),
      form('spark', 'M0-20C-20-34-34-46-34-62C-34-84-6-88 0-70C6-88 34-84 34-62C34-46 20-34 0-20Z'),
    ]),
    potted(92, FLOOR, 0.9),
    star('spark', 438, 86, 12),
  ],
};

const security: Subject = {
  label: 'Sécurité',
  concept: 'protection',
  tags: 'cadenas bouclier données confidentialité security lock shield privacy Sicherheit Schloss Schutz Datenschutz sicurezza lucchetto protezione seguridad candado protección segurança cadeado proteção',
  drawing: [
    form(
      'main',
      'M300 34C344 66 396 80 444 82C450 206 400 300 300 346C200 300 150 206 156 82C204 80 256 66 300 34Z',
    ),
    form(
      'light',
      'M300 66C336 90 376 102 416 106C414 204 376 274 300 314C224 274 186 204 184 106C224 102 264 90 300 66Z',
    ),
    form('shade', 'M300 34C344 66 396 80 444 82C450 206 400 300 300 346Z'),
    line('deep', 17, 'M262 178V150C262 98 338 98 338 150V178'),
    box('spark', 238, 172, 124, 98, 14),
    disc('paper', 300, 212, 13),
    line('paper', 11, 'M300 216V240'),
    placed(500, 300, [
      disc('other', 0, -30, 28),
      disc('paper', 0, -30, 11),
      line('other', 12, 'M0-2V42M0 22H18M0 40H14'),
    ]),
    placed(86, FLOOR, [box('paper', -46, -42, 92, 42, 10), ...dots('ink', -27, -21, 18, 4)]),
  ],
};

const robot: Subject = {
  label: 'Robot assistant',
  concept: 'intelligence artificielle',
  tags: 'ia automatisation technologie futur robot ai automation technology Roboter KI Technik Zukunft intelligenza artificiale tecnologia futuro inteligencia artificial tecnología inteligência artificial',
  drawing: [
    line('other', 8, 'M262 74V46'),
    disc('spark', 262, 40, 13),
    line('other', 17, 'M178 250C148 256 136 282 142 310M346 250C384 246 396 222 392 190'),
    disc('light', 142, 312, 15),
    disc('light', 392, 186, 15),
    box('other', 210, 306, 32, 44, 6),
    box('other', 282, 306, 32, 44, 6),
    box('other', 238, 188, 48, 30),
    box('main', 178, 208, 168, 106, 22),
    box('shade', 306, 208, 40, 106, 22),
    box('paper', 214, 234, 96, 46, 10),
    line('spark', 7, 'M228 258H246L256 244L270 270L278 258H296'),
    box('light', 150, 116, 20, 42, 8),
    box('light', 354, 116, 20, 42, 8),
    box('main', 164, 74, 196, 126, 34),
    box('deep', 184, 96, 156, 78, 22),
    disc('paper', 228, 130, 13),
    disc('paper', 296, 130, 13),
    line('spark', 7, 'M246 152C254 160 270 160 278 152'),
    bubble('paper', [418, 60, 122, 84]),
    line('main', 8, 'M442 90H516M442 114H488'),
    potted(486),
  ],
};

const pile = (x: number, count: number): Shape[] =>
  Array.from({ length: count }, (_, at) => box('spark', x - 38, FLOOR - 16 - at * 16, 76, 16, 6));

const coins: Subject = {
  label: 'Budget',
  concept: 'finances',
  tags: 'argent économies pièces coût money savings coins cost Geld Sparen Münzen Kosten soldi risparmio monete costo dinero ahorro monedas coste dinheiro poupança moedas custo',
  drawing: [
    box('deep', 186, 300, 36, 50, 8),
    box('deep', 306, 300, 36, 50, 8),
    line('main', 9, 'M128 212C106 206 108 184 122 188S128 210 112 214'),
    form('main', 'M330 122L382 106L376 152Z'),
    oval('main', 262, 222, 138, 104),
    form('shade', 'M262 326A138 104 0 0 0 400 222C380 284 330 306 206 315A138 104 0 0 0 262 326Z'),
    oval('light', 394, 232, 24, 32),
    disc('deep', 390, 222, 4),
    disc('deep', 390, 242, 4),
    disc('ink', 346, 192, 8),
    box('deep', 218, 124, 78, 11, 5),
    disc('spark', 257, 78, 33),
    line('paper', 7, 'M270 66C254 54 240 68 242 80S258 102 271 90M232 74H258M232 84H256'),
    ...pile(474, 5),
    ...pile(540, 2),
  ],
};

const pan = (x: number, y: number): Shape[] => [
  line('soft', 4, `M${x} ${y - 84}L${x - 52} ${y}M${x} ${y - 84}L${x + 52} ${y}`),
  form('main', `M${x - 64} ${y}H${x + 64}C${x + 56} ${y + 40} ${x - 56} ${y + 40} ${x - 64} ${y}Z`),
];

const scales: Subject = {
  label: 'Balance',
  concept: 'droit',
  tags: 'justice loi équilibre éthique law justice balance ethics Recht Gesetz Gerechtigkeit Waage diritto legge giustizia bilancia derecho ley justicia balanza direito lei justiça balança',
  drawing: [
    ...pan(158, 210),
    ...pan(442, 210),
    box('spark', 138, 178, 40, 32, 4),
    disc('light', 442, 190, 20),
    line('deep', 13, 'M158 126C220 126 250 96 300 96S380 126 442 126'),
    box('deep', 290, 84, 20, 232, 5),
    disc('spark', 300, 78, 21),
    box('other', 246, 312, 108, 18, 5),
    box('deep', 218, 330, 164, 20, 6),
    placed(488, FLOOR, [
      box('tan', -58, -16, 116, 16, 5),
      placed(0, -50, [box('tan', -6, 0, 12, 60, 4), box('other', -32, -22, 64, 34, 6)], 1, 64),
    ]),
    placed(104, FLOOR, [
      box('main', -48, -30, 96, 30, 5),
      box('paper', -36, -23, 84, 16, 2),
      box('other', -42, -58, 88, 28, 5),
      box('paper', -30, -51, 76, 14, 2),
    ]),
  ],
};

export const world = { city, plant, energy, health, security, robot, coins, scales };
