/** What a new account finds, in its language. */
export interface Demonstration {
  projects: {
    name: string;
    description: string;
    customInstructions: string;
    conversations: Conversation[];
  }[];
  /** Outside any project; the first one is on top of the list. */
  conversations: Conversation[];
}

export interface Conversation {
  title: string;
  question: string;
  answer: string;
}
