import { longPress } from '@dovrane/ui/lists/longPress.ts';
import { keyAt } from './rowElements.ts';

/** Attaches to the element around tiles, so that a finger that holds one chooses it. */
export function holdToChoose(choose: (key: string) => void) {
  return (tiles: HTMLElement): (() => void) => {
    let held: string | undefined;
    const press = ({ target }: Event) => (held = keyAt(target));
    tiles.addEventListener('pointerdown', press, true);
    const release = longPress(() => held !== undefined && choose(held))(tiles);
    return () => {
      tiles.removeEventListener('pointerdown', press, true);
      release();
    };
  };
}
