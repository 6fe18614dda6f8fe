/** Keeps the keys that are pressed before there is a player to hear them; `give` tells it of them. */
export function heldKeys(): { give: () => void; stop: () => void } {
  const held: KeyboardEvent[] = [];
  const hold = (event: KeyboardEvent) => held.push(event);
  const stop = () => removeEventListener('keydown', hold);
  addEventListener('keydown', hold);
  return {
    stop,
    give() {
      stop();
      for (const event of held.splice(0)) dispatchEvent(new KeyboardEvent('keydown', event));
    },
  };
}
