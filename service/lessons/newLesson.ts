import { randomUUID } from 'node:crypto';
import { FLOW_PACKAGE } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import {
  isLessonTemplate,
  LESSON_TEMPLATES,
  sectionsFrom,
  type TemplateWords,
} from '@dovrane/engines/lessons/templates/templates.ts';
import de from '@dovrane/engines/lessons/templates/words/de.ts';
import en from '@dovrane/engines/lessons/templates/words/en.ts';
import es from '@dovrane/engines/lessons/templates/words/es.ts';
import fr from '@dovrane/engines/lessons/templates/words/fr.ts';
import it from '@dovrane/engines/lessons/templates/words/it.ts';
import pt from '@dovrane/engines/lessons/templates/words/pt.ts';
import { PACKAGE_MANIFEST } from '@dovrane/engines/office/openDvPackage.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';

const WORDS: Readonly<Record<Locale, TemplateWords>> = { de, en, es, fr, it, pt };

/** The files of a lesson that somebody begins in the library. It has no title yet: that is the first thing that they write. */
export function newLesson(locale: Locale, template = ''): ReadonlyMap<string, Uint8Array> {
  const id = isLessonTemplate(template) ? template : 'blank';
  const lesson = {
    id: randomUUID(),
    title: '',
    locale,
    theme: LESSON_TEMPLATES[id].theme,
    sections: sectionsFrom(id, WORDS[locale]),
  };
  const manifest = { kind: FLOW_PACKAGE, entry: LESSON_FILE };
  return new Map([
    [LESSON_FILE, Buffer.from(JSON.stringify(lesson))],
    [PACKAGE_MANIFEST, Buffer.from(JSON.stringify(manifest))],
  ]);
}
