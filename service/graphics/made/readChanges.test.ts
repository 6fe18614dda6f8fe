import { expect, it } from 'vitest';
import { readChanges } from './readChanges.ts';

it.each([
  ['Make it a bit lighter, please', ['lighter']],
  ['Mets l’image en noir et blanc, plus nette', ['grey', 'sharper']],
  ['Spiegele das Bild', ['mirrored']],
  ['Gira l’immagine a sinistra', ['left']],
  ['Haz la foto más cálida', ['warmer']],
  ['Remove o fundo', ['freed']],
  ['Make the sky darker', undefined],
  ['Blur the background', undefined],
])('reads “%s” as %j', (prompt, changes) => {
  expect(readChanges(prompt)).toEqual(changes);
});
