import type {
  ParamNameIn,
  ParamsNamed,
  PlainKeysOf,
  ParamsByKey,
  TextsByLocale,
} from '@dovrane/ui/languages/translation.ts';
import type { HandedIn } from '../handedIn.ts';
import type { fr } from './fr.ts';

/** What an area says; it is fetched when somebody goes there. */
export type AreaTexts = TextsByLocale;

/** The French texts of the start and of every area; a group of keys may belong to several. */
type AllTexts = typeof fr | HandedIn<'texts'>;

type AllParams = ParamsByKey<AllTexts>;

/** Every key that `t` takes, read from the French texts. */
export type TextKey = keyof AllParams;

/** The parameters that the text of a key asks for. */
export type ParamName<Key extends TextKey> = ParamNameIn<AllParams, Key>;

/** The keys whose texts stand as they are; for a property that takes any such key. */
export type PlainTextKey = PlainKeysOf<AllTexts>;

/** What follows the key in a call of `t`. */
export type ParamsOf<Key extends TextKey> = ParamsNamed<ParamName<Key>>;

/** The translator that whoever makes sentences is handed: `t` on a page. */
export type Translate = <Key extends TextKey>(key: Key, ...params: ParamsOf<Key>) => string;
