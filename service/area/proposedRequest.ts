/** What a person can ask for right away, also without a language model. */
export interface ProposedRequest {
  prompt: string;
  /** The id of the project in which it is asked; null outside of all. */
  project: string | null;
}
