import { translationOf } from '@dovrane/ui/languages/translation.ts';
import common from './de/common.ts';
import composer from './de/composer.ts';
import errorPage from './de/errorPage.ts';
import failures from './de/failures.ts';
import fields from './de/fields.ts';
import frame from './de/frame.ts';
import mainMenu from './de/mainMenu.ts';
import start from './de/start.ts';
import threadMenu from './de/threadMenu.ts';
import type { fr } from './fr.ts';
import { joinTexts } from './joinTexts.ts';

export const de = translationOf<typeof fr>()(
  joinTexts(common, composer, errorPage, failures, fields, frame, mainMenu, start, threadMenu),
);
