/** A name or a text from elsewhere, on one line of Markdown, in which its signs mean nothing. */
export const plain = (text: string): string =>
  text.replace(/\s+/g, ' ').replace(/[\\`*_[\]<>|~]/g, String.raw`\$&`);
