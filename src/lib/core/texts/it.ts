import { translationOf } from '@dovrane/ui/languages/translation.ts';
import common from './it/common.ts';
import composer from './it/composer.ts';
import errorPage from './it/errorPage.ts';
import failures from './it/failures.ts';
import fields from './it/fields.ts';
import frame from './it/frame.ts';
import mainMenu from './it/mainMenu.ts';
import start from './it/start.ts';
import threadMenu from './it/threadMenu.ts';
import type { fr } from './fr.ts';
import { joinTexts } from './joinTexts.ts';

export const it = translationOf<typeof fr>()(
  joinTexts(common, composer, errorPage, failures, fields, frame, mainMenu, start, threadMenu),
);
