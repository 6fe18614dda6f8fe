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
  /** `{{requests}}` stands for what can be asked for right away. What it says holds with a model and without. */
  answer: string;
}
