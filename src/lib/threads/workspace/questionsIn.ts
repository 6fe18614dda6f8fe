export interface AskedQuestion {
  /** Where it stands in the transcript. */
  anchor: Element;
  text: string;
}

/** The person's own messages in a drawn transcript, the oldest first: the ways back while they read. */
export function questionsIn(transcript: Element): AskedQuestion[] {
  return Array.from(transcript.querySelectorAll('.dv-msg-moi'), (message) => ({
    anchor: message.closest('[data-feed]') ?? message,
    text: message.textContent.trim(),
  }));
}
