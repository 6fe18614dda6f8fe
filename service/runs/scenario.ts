import type { Locale } from '#lib/core/texts/locale.ts';
import type { Request } from './request.ts';
import type { ToolName } from './tools.ts';

/**
 * The same words in every language of the interface. `{{topic}}` is what the person asked for,
 * `{{heading}}` the same with a capital, `{{address}}` the first web address in it, and the answer
 * to a question stands under the name that the question gives it.
 */
export type Words = Readonly<Record<Locale, string>>;

/** One thing that an agent does. */
export type Step =
  /** Thinks aloud. */
  | { does: 'think'; words: Words }
  /** Uses a tool; `words` say what for. When the tool fails, the run ends with `failure`. */
  | { does: 'use'; tool: ToolName; words: Words; failure: Words }
  /** Asks the person, and waits for as long as it takes. */
  | { does: 'ask'; words: Words; answer: string }
  /** Writes to the person; `when` and `unless` name an answer that was given, or was not. */
  | { does: 'say'; words: Words; when?: string; unless?: string };

/** How an agent goes about one kind of request. Each stands in a file of its own in `scenarios/`. */
export interface Scenario {
  /** Stored with a run, so it never changes. */
  name: string;
  suits(request: Request): boolean;
  steps: readonly Step[];
}
