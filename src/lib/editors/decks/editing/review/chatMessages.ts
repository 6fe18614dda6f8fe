/** What somebody has written into the conversation of a deck. */
export interface ChatMessage {
  id: string;
  /** "agent" for the assistant; anything else for people. */
  role: string;
  /** May be empty, like the date. */
  author: string;
  date: string;
  text: string;
}
