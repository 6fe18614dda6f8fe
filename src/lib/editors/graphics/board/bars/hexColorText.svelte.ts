import { formatHexColour, parseHexColour } from '@dovrane/ui/colours/hexColour.ts';

/** The text of a colour field: what is being typed stays there until the colour becomes another one. */
export class HexColorText {
  readonly #read: () => string | null;
  readonly #write: (colour: string) => void;
  readonly #usual: string | undefined;
  #typed = $state.raw({ text: '', over: '' });

  constructor(read: () => string | null, write: (colour: string) => void, usual?: string) {
    this.#read = read;
    this.#write = write;
    this.#usual = usual;
  }

  get value(): string {
    const shown = formatHexColour(this.#read(), this.#usual);
    return this.#typed.text !== '' && this.#typed.over === shown ? this.#typed.text : shown;
  }

  set value(text: string) {
    this.#typed = { text, over: formatHexColour(this.#read(), this.#usual) };
    const colour = parseHexColour(text, this.#usual);
    if (colour !== null) this.#write(colour);
  }
}
