import type { Locale } from './locale.ts';
import type { TextParams } from './template.ts';

/** The texts of one language: groups by subject, addressed by dotted keys such as "errorPage.retry". */
export interface Dictionary {
  readonly [name: string]: string | Dictionary;
}

/** What somebody says, one module a language; it is fetched when it is needed. */
export type TextsByLocale = Readonly<Record<Locale, () => Promise<{ default: Dictionary }>>>;

type Leaves<Texts, Path extends string = ''> = {
  [Name in keyof Texts & string]: Texts[Name] extends string
    ? `${Path}${Name}`
    : Leaves<Texts[Name], `${Path}${Name}.`>;
}[keyof Texts & string];

/** Every key of French texts, or of several that form a union. */
export type KeysOf<Texts> = Texts extends unknown ? Leaves<Texts> : never;

type PlainLeaves<Texts, Path extends string = ''> = {
  [Name in keyof Texts & string]: Texts[Name] extends string
    ? Texts[Name] extends `${string}{${string}`
      ? never
      : `${Path}${Name}`
    : PlainLeaves<Texts[Name], `${Path}${Name}.`>;
}[keyof Texts & string];

/** Those whose texts ask for no parameters. Looking each key up would take the compiler too long. */
export type PlainKeysOf<Texts> = Texts extends unknown ? PlainLeaves<Texts> : never;

/** What stands between braces in a text: "{name" for `{{name}}`, "name" for `{name}`. */
type Placeholder<Text> = Text extends `${string}{${infer Inside}}${infer Rest}`
  ? (Inside extends `${infer Name}:${string}` ? Name : Inside) | Placeholder<Rest>
  : never;

interface Entry {
  key: string;
  text: string;
}

type Entries<Texts, Path extends string = ''> = {
  [Name in keyof Texts & string]: Texts[Name] extends string
    ? { key: `${Path}${Name}`; text: Texts[Name] }
    : Entries<Texts[Name], `${Path}${Name}.`>;
}[keyof Texts & string];

type ByKey<All extends Entry> = { readonly [One in All as One['key']]: Placeholder<One['text']> };

/**
 * The parameters that each text asks for, by its key, of French texts or of several that form a union. They are
 * worked out once for each: doing that for every call would take the compiler too long.
 */
export type ParamsByKey<Texts> = (
  Texts extends unknown ? Entries<Texts> : never
) extends infer All extends Entry
  ? ByKey<All>
  : never;

/** The parameters at a key. */
export type ParamNameIn<Params, Key extends keyof Params> = Params[Key] extends infer Name
  ? Name extends `{${infer Param}`
    ? Param
    : never
  : never;

/** What is handed over with a key: nothing, or a value for each of these parameters. */
export type ParamsNamed<Name extends string> = [Name] extends [never]
  ? [params?: TextParams]
  : [params: Readonly<Record<Name, number | string>>];

type Translated<French, Texts> = {
  [Name in keyof French]: Name extends keyof Texts
    ? French[Name] extends string
      ? SameText<Placeholder<French[Name]>, Placeholder<Texts[Name]>>
      : Translated<French[Name], Texts[Name]>
    : French[Name] extends string
      ? string
      : Dictionary;
} & { [Name in Exclude<keyof Texts, keyof French>]: never };

type SameText<Wanted, Found> = [Wanted] extends [Found]
  ? [Found] extends [Wanted]
    ? string
    : { unknownPlaceholder: Exclude<Found, Wanted> }
  : { missingPlaceholder: Exclude<Wanted, Found> };

/**
 * Holds texts against the French ones: `translationOf<typeof french>()({ … })`. A text that is
 * missing, unknown or has other placeholders than in French does not compile.
 */
export function translationOf<French>() {
  return <const Texts>(texts: Texts & Translated<French, Texts>): Texts => texts;
}
