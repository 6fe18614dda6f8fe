/** Something that was said about a piece of content. */
export interface Comment {
  id: string;
  author: { name: string; initials: string; color?: string | undefined };
  date: string;
  text: string;
  /** The names of people and agents that it speaks to. */
  mentions?: readonly string[] | undefined;
  /** Beside the name, such as that it comes from a file. */
  origin?: string | undefined;
  /** What became of it, or keeps it from arriving. */
  state?:
    | {
        text: string;
        /** "waiting" is said only once it has lasted a while. */
        tone: 'waiting' | 'bad';
        act?: { label: string; onclick: () => void } | undefined;
      }
    | undefined;
}
