import { expect, it } from 'vitest';
import { THEMES } from '../../themes/themes.ts';
import { faultsInBlock } from '../flow/faults.ts';
import { listIn } from '../kinds/members.ts';
import { LESSON_TEMPLATE_IDS, LESSON_TEMPLATES, sectionsFrom } from './templates.ts';
import de from './words/de.ts';
import en from './words/en.ts';
import es from './words/es.ts';
import fr from './words/fr.ts';
import it_ from './words/it.ts';
import pt from './words/pt.ts';

it.each(Object.entries({ de, en, es, fr, it: it_, pt }))(
  'has a text for each place of a template: %s',
  (_, words) => {
    for (const id of LESSON_TEMPLATE_IDS) {
      const { theme, sections } = LESSON_TEMPLATES[id];
      expect(words[id].sections.map((texts) => texts.length - 1)).toEqual(
        sections.map((places) => places.length),
      );
      const blocks = sectionsFrom(id, words).flatMap((section) => listIn(section['blocks']));
      expect(blocks.flatMap(faultsInBlock)).toEqual([]);
      expect(theme === 'regular' || Object.hasOwn(THEMES, theme)).toBe(true);
    }
  },
);
