import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { TextParams } from '@dovrane/ui/languages/template.ts';
import type { HandedIn } from '../handedIn.ts';
import type { fr } from './fr.ts';

/** The texts of one language: groups by area, addressed by dotted keys such as "errorPage.retry". */
export interface Dictionary {
  readonly [name: string]: string | Dictionary;
}

/** What an area says, one module a language; it is fetched when somebody goes there. */
export type AreaTexts = Readonly<Record<Locale, () => Promise<{ default: Dictionary }>>>;

/** The French texts of the start and of every area; a group of keys may belong to several. */
type AllTexts = typeof fr | HandedIn<'texts'>;

type Leaves<Texts, Path extends string = ''> = {
  [Name in keyof Texts & string]: Texts[Name] extends string
    ? `${Path}${Name}`
    : Leaves<Texts[Name], `${Path}${Name}.`>;
}[keyof Texts & string];

type KeysOf<Texts> = Texts extends unknown ? Leaves<Texts> : never;

/** The text at a key, in whichever of the texts it stands. */
type TextAt<Texts, Key extends string> = Texts extends unknown
  ? Key extends keyof Texts
    ? Texts[Key]
    : Key extends `${infer Group}.${infer Rest}`
      ? Group extends keyof Texts
        ? TextAt<Texts[Group], Rest>
        : never
      : never
  : never;

/** What stands between braces in a text: "{name" for `{{name}}`, "name" for `{name}`. */
type Placeholder<Text> = Text extends `${string}{${infer Inside}}${infer Rest}`
  ? (Inside extends `${infer Name}:${string}` ? Name : Inside) | Placeholder<Rest>
  : never;

/** Every key that `t` takes, read from the French texts. */
export type TextKey = KeysOf<AllTexts>;

/** The parameters that the text of a key asks for. */
export type ParamName<Key extends TextKey> =
  Placeholder<TextAt<AllTexts, Key>> extends infer Name
    ? Name extends `{${infer Param}`
      ? Param
      : never
    : never;

/** The keys whose texts stand as they are; for a property that takes any such key. */
export type PlainTextKey = {
  [Key in TextKey]: [ParamName<Key>] extends [never] ? Key : never;
}[TextKey];

/** What follows the key in a call of `t`: nothing, or a value for each of the text's parameters. */
export type ParamsOf<Key extends TextKey> = [ParamName<Key>] extends [never]
  ? [params?: TextParams]
  : [params: Readonly<Record<ParamName<Key>, number | string>>];

/** The translator that whoever makes sentences is handed: `t` on a page. */
export type Translate = <Key extends TextKey>(key: Key, ...params: ParamsOf<Key>) => string;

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
 * Holds the texts of one area against the French ones: `translationOf<typeof french>()({ … })`. A
 * text that is missing, unknown or has other placeholders than in French does not compile.
 */
export function translationOf<French>() {
  return <const Texts>(texts: Texts & Translated<French, Texts>): Texts => texts;
}
