import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/sketch.ts';

export default translationOf<typeof french>()({
  sketch: {
    new: 'Skizze',
    untitled: 'Skizze ohne Titel',
    title: 'Skizze',
    offer: 'Zeichnen, ohne zu speichern',
    subtitle:
      'Zeichnen Sie frei. Diese Zeichnung bleibt <strong>auf dieser Seite</strong>: Exportieren Sie sie, um sie zu behalten.',
  },
});
