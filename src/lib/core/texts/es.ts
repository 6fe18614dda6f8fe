import { translationOf } from '@dovrane/ui/languages/translation.ts';
import common from './es/common.ts';
import composer from './es/composer.ts';
import errorPage from './es/errorPage.ts';
import failures from './es/failures.ts';
import fields from './es/fields.ts';
import frame from './es/frame.ts';
import mainMenu from './es/mainMenu.ts';
import start from './es/start.ts';
import threadMenu from './es/threadMenu.ts';
import type { fr } from './fr.ts';
import { joinTexts } from './joinTexts.ts';

export const es = translationOf<typeof fr>()(
  joinTexts(common, composer, errorPage, failures, fields, frame, mainMenu, start, threadMenu),
);
