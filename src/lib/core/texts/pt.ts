import { translationOf } from '@dovrane/ui/languages/translation.ts';
import common from './pt/common.ts';
import composer from './pt/composer.ts';
import errorPage from './pt/errorPage.ts';
import failures from './pt/failures.ts';
import fields from './pt/fields.ts';
import frame from './pt/frame.ts';
import mainMenu from './pt/mainMenu.ts';
import start from './pt/start.ts';
import threadMenu from './pt/threadMenu.ts';
import type { fr } from './fr.ts';
import { joinTexts } from './joinTexts.ts';

export const pt = translationOf<typeof fr>()(
  joinTexts(common, composer, errorPage, failures, fields, frame, mainMenu, start, threadMenu),
);
