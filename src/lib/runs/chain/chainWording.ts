import type { FailureWording } from '../runFailure.ts';

/** What the chain is told with; `t` writes in the language of `locale`. */
export interface ChainWording extends FailureWording {
  locale: string;
  /** The zone of dates in sentences. */
  zone: string;
}
