import type { AreaTypes } from '#lib/areas.ts';

/** What the areas hand in under a name: one member of the union for each area that does. */
export type HandedIn<Name extends string> = {
  [Area in keyof AreaTypes]: AreaTypes[Area] extends Record<Name, infer Given> ? Given : never;
}[keyof AreaTypes];

/** The names under which anybody has handed something in: the channels, the live events. */
export type NamesIn<Given> = Given extends unknown ? keyof Given & string : never;

/** What was handed in under one of these names. */
export type GivenAs<Given, Name extends string> =
  Given extends Record<Name, infer One> ? One : never;
