import { books, cup, FLOOR, pencil, plant, rowsOf, sheet } from '../props.ts';
import { box, disc, form, gear, line, placed, star, type Shape } from '../shapes.ts';
import type { Subject } from '../subject.ts';

const briefcase: Subject = {
  label: 'Mallette',
  concept: 'affaires',
  tags: 'métier emploi entreprise carrière business job company career Beruf Arbeit Firma Karriere lavoro impresa carriera trabajo empresa carrera negocios trabalho carreira negócios',
  drawing: [
    placed(214, 176, sheet(-60, -104, 120, 130, 4), 1, -10),
    placed(
      388,
      176,
      [
        box('paper', -56, -92, 112, 120, 6),
        box('light', -36, -26, 20, 40),
        box('main', -10, -48, 20, 62),
        box('spark', 16, -70, 20, 84),
      ],
      1,
      9,
    ),
    line('deep', 15, 'M252 158V132C252 122 260 114 270 114H330C340 114 348 122 348 132V158'),
    box('main', 132, 154, 336, 196, 20),
    form(
      'shade',
      'M132 250C200 274 400 274 468 250V330A20 20 0 0 1 448 350H152A20 20 0 0 1 132 330Z',
    ),
    line('deep', 7, 'M132 246C200 270 400 270 468 246'),
    box('spark', 278, 242, 44, 40, 8),
    disc('paper', 300, 262, 7),
    box('deep', 168, 154, 18, 94),
    box('deep', 414, 154, 18, 94),
    plant(528, FLOOR, 0.86),
    cup(82, FLOOR),
  ],
};

const calendar: Subject = {
  label: 'Calendrier',
  concept: 'planification',
  tags: 'date agenda rendez-vous mois planning date appointment month schedule Kalender Termin Monat Planung data appuntamento mese pianificazione fecha cita mes planificación encontro mês',
  drawing: [
    box('paper', 134, 78, 300, 258, 14),
    form('main', 'M134 148V92A14 14 0 0 1 148 78H420A14 14 0 0 1 434 92V148Z'),
    line('paper', 9, 'M232 114H336'),
    ...[184, 254, 314, 384].map((x) => box('deep', x - 6, 58, 12, 42, 6)),
    ...[0, 1, 2, 3].flatMap((row) =>
      [0, 1, 2, 3, 4, 5].map((column) =>
        box(
          row * 6 + column === 9 ? 'spark' : row === 2 && column < 3 ? 'light' : 'back',
          158 + column * 43,
          168 + row * 40,
          34,
          30,
          6,
        ),
      ),
    ),
    line('paper', 6, 'M296 222L303 230L317 215'),
    line('other', 10, 'M170 336V346M398 336V346'),
    placed(464, 274, [
      disc('other', 0, 0, 76),
      disc('paper', 0, 0, 60),
      line('ink', 7, 'M0-34V0L24 16'),
      disc('spark', 0, 0, 7),
      line('soft', 5, 'M0-52V-46M52 0H46M0 52V46M-52 0H-46'),
    ]),
  ],
};

const clock: Subject = {
  label: 'Réveil',
  concept: 'gestion du temps',
  tags: 'temps heure horloge délai time hour clock deadline Zeit Uhr Stunde Frist tempo ora orologio scadenza tiempo hora reloj plazo relógio prazo',
  drawing: [
    line('deep', 17, 'M226 296L196 342M374 296L404 342'),
    disc('spark', 202, 102, 42),
    disc('spark', 398, 102, 42),
    line('deep', 10, 'M300 78V52M280 48H320'),
    disc('main', 300, 208, 136),
    disc('paper', 300, 208, 110),
    form('shade', 'M300 98A110 110 0 0 1 300 318A130 130 0 0 0 300 98Z'),
    ...Array.from({ length: 12 }, (_, at) =>
      placed(
        300,
        208,
        [line(at % 3 ? 'soft' : 'ink', at % 3 ? 5 : 8, `M0-94V${at % 3 ? -86 : -80}`)],
        1,
        at * 30,
      ),
    ),
    line('ink', 11, 'M300 208V142'),
    line('ink', 11, 'M300 208L346 232'),
    line('spark', 5, 'M300 208L262 270'),
    disc('spark', 300, 208, 11),
    line('soft', 6, 'M128 96C118 110 114 124 114 140M472 96C482 110 486 124 486 140'),
    plant(520, FLOOR, 0.8),
    books(92),
  ],
};

const mail: Subject = {
  label: 'Courrier',
  concept: 'message',
  tags: 'lettre e-mail enveloppe envoyer mail letter envelope send message Post Brief Nachricht senden posta lettera busta inviare correo carta sobre enviar correio mensagem',
  drawing: [
    form('deep', 'M122 170L300 52L478 170V336H122Z'),
    box('paper', 164, 84, 272, 220, 8),
    line('main', 9, 'M196 122H290'),
    ...rowsOf(196, 152, 208, 4, 22),
    form(
      'spark',
      'M398 134C388 116 362 120 366 142C370 156 386 162 398 172C410 162 426 156 430 142C434 120 408 116 398 134Z',
    ),
    form('light', 'M122 170L270 262L122 338Z'),
    form('light', 'M478 170L330 262L478 338Z'),
    form('main', 'M122 350A0 0 0 0 1 122 340L280 240C292 232 308 232 320 240L478 340V350Z'),
    form('shade', 'M122 340L280 240C292 232 308 232 320 240L330 246L160 350H122Z'),
    placed(516, 116, [
      form('paper', 'M-40 10L46-30L16 38L2 16Z'),
      form('shade', 'M2 16L46-30L16 38Z'),
    ]),
    line('soft', 4, 'M470 158C454 176 446 196 448 214'),
  ],
};

const laptop: Subject = {
  label: 'Poste de travail',
  concept: 'informatique',
  tags: 'ordinateur bureau écran numérique computer desk screen digital laptop Computer Schreibtisch Bildschirm digital scrivania schermo digitale ordenador escritorio pantalla computador ecrã',
  drawing: [
    box('tan', 60, 300, 480, 18, 6),
    line('tan', 13, 'M100 318V344M500 318V344'),
    box('deep', 192, 122, 236, 164, 12),
    box('paper', 206, 136, 208, 136, 3),
    box('main', 206, 136, 208, 24),
    disc('spark', 220, 148, 5),
    disc('paper', 236, 148, 5),
    line('light', 8, 'M224 182H278M238 204H316M238 226H296M224 248H262'),
    line('spark', 8, 'M294 182H330M332 204H372'),
    form('soft', 'M168 286H452L438 300H182Z'),
    placed(130, 300, [
      box('other', -32, -10, 64, 10, 5),
      line('other', 8, 'M0-10L-28-88L30-144'),
      disc('other', -28, -88, 8),
      form('spark', 'M8-136L44-172L78-118L24-106Z'),
    ]),
    cup(482, 300),
    box('paper', 448, 70, 58, 58, 4),
    line('spark', 5, 'M462 90H492M462 106H482'),
  ],
};

const contract: Subject = {
  label: 'Contrat signé',
  concept: 'accord',
  tags: 'signature document engagement contract sign agreement document Vertrag Unterschrift Vereinbarung contratto firma accordo contrato firma acuerdo assinatura acordo',
  drawing: [
    placed(238, 210, [box('light', -112, -148, 224, 280, 8)], 1, -6),
    box('paper', 140, 52, 222, 298, 8),
    line('main', 11, 'M170 92H286'),
    ...rowsOf(170, 126, 162, 6, 22),
    line(
      'ink',
      5,
      'M172 298C184 270 194 272 192 290S208 306 218 288S234 284 238 298S258 300 272 286',
    ),
    line('soft', 3, 'M168 314H280'),
    pencil(282, 286, 158, 38, 'main'),
    placed(470, FLOOR, [
      box('other', -54, -22, 108, 22, 5),
      form('other', 'M-40-22C-40-52-16-52-14-74H14C16-52 40-52 40-22Z'),
      disc('spark', 0, -96, 28),
    ]),
    disc('spark', 322, 306, 25),
    line('paper', 6, 'M311 307L319 315L334 298'),
  ],
};

const megaphone: Subject = {
  label: 'Mégaphone',
  concept: 'communication',
  tags: 'annonce publicité parler marketing announce advertising speak Werbung Ansage Marketing annuncio pubblicità comunicazione anuncio publicidad comunicación anúncio publicidade comunicação',
  drawing: [
    placed(
      270,
      204,
      [
        line('deep', 22, 'M-60 50L-40 116'),
        form('main', 'M-104-46H-24V50H-104A22 22 0 0 1-126 28V-24A22 22 0 0 1-104-46Z'),
        form('light', 'M-24-46L118-122V126L-24 50Z'),
        form('shade', 'M-24 18L118 58V126L-24 50Z'),
        box('deep', 112, -136, 22, 276, 11),
        form('spark', 'M134-30A32 32 0 0 1 134 34Z'),
        box('spark', -92, -18, 44, 12, 5),
      ],
      1,
      -12,
    ),
    line('spark', 9, 'M446 120L486 98M460 166H508M448 212L488 232'),
    star('light', 534, 112, 15),
    star('spark', 524, 262, 11),
    plant(104, FLOOR, 0.8),
  ],
};

const gears: Subject = {
  label: 'Engrenages',
  concept: 'processus',
  tags: 'mécanique organisation méthode système gears process system method Zahnräder Prozess System Methode ingranaggi processo sistema metodo engranajes proceso método engrenagens',
  drawing: [
    gear('main', 234, 208, 124, 14),
    gear('spark', 390, 132, 74, 10),
    gear('light', 410, 276, 70, 10),
    disc('paper', 234, 208, 26),
    disc('paper', 390, 132, 14),
    disc('paper', 410, 276, 13),
    line('soft', 7, 'M92 154A152 152 0 0 1 158 78'),
    form('soft', 'M150 60L176 70L156 94Z'),
    ...tools(504),
  ],
};

/** A spanner that leans on nothing. */
function tools(x: number): Shape[] {
  return [
    placed(x, FLOOR, [
      box('other', -9, -112, 18, 112, 8),
      form('other', 'M-24-150L-10-138V-122H10V-138L24-150C36-128 22-104 0-104S-36-128-24-150Z'),
    ]),
  ];
}

export const work = { briefcase, calendar, clock, mail, laptop, contract, megaphone, gears };
