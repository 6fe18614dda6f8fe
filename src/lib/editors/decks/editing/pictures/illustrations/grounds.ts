import { FLOOR } from './props.ts';
import { box, disc, form, line, star, type Shape } from './shapes.ts';

/** What stands behind a subject; nothing of it has an outline. */
export const GROUNDS = {
  none: [],
  blob: [
    form(
      'back',
      `M64 ${FLOOR}C18 250 66 150 150 112C224 78 250 30 344 40C456 52 566 132 554 250C550 300 544 330 532 ${FLOOR}Z`,
    ),
  ],
  disc: [disc('back', 300, 205, 186)],
  sheet: [box('back', 36, 30, 528, 360, 24)],
  arch: [form('back', `M96 ${FLOOR}V226C96 112 186 28 300 28S504 112 504 226V${FLOOR}Z`)],
  hills: [
    disc('haze', 452, 112, 54),
    form('back', `M20 ${FLOOR}C70 210 210 190 300 262C350 180 520 190 580 ${FLOOR}Z`),
  ],
  band: [box('back', 0, 96, 600, FLOOR - 96)],
  forms: [
    box('back', 56, 70, 280, 280),
    form('haze', `M336 70A140 140 0 0 1 336 350Z`),
    disc('haze', 96, 60, 30),
  ],
  spots: [disc('back', 226, 190, 158), disc('haze', 420, 236, 122), disc('haze', 396, 72, 34)],
  tile: [form('back', 'M300 18L480 112V308L300 402L120 308V112Z')],
  rays: [
    disc('back', 300, 205, 150),
    ...Array.from({ length: 16 }, (_, at): Shape => {
      const turn = (at * Math.PI) / 8;
      const to = (r: number) =>
        `${Math.round(300 + r * Math.cos(turn))} ${Math.round(205 + r * Math.sin(turn))}`;
      return line('haze', 12, `M${to(168)}L${to(192)}`);
    }),
  ],
  grid: [
    box('back', 36, 30, 528, 360, 12),
    ...[1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((at) => line('haze', 2, `M${36 + 48 * at} 30V390`)),
    ...[1, 2, 3, 4, 5, 6, 7].map((at) => line('haze', 2, `M36 ${30 + 45 * at}H564`)),
  ],
  night: [
    form('back', `M40 ${FLOOR}V120C40 70 70 36 120 36H480C530 36 560 70 560 120V${FLOOR}Z`),
    disc('haze', 480, 104, 30),
    ...[
      [92, 92, 8],
      [170, 64, 5],
      [394, 66, 6],
      [520, 190, 6],
      [76, 200, 5],
    ].map(([x = 0, y = 0, r = 0]) => star('haze', x, y, r, 4)),
  ],
} satisfies Record<string, readonly Shape[]>;

export type Ground = keyof typeof GROUNDS;
