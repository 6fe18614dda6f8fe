import { translationOf } from '@dovrane/ui/languages/translation.ts';
import common from './en/common.ts';
import composer from './en/composer.ts';
import errorPage from './en/errorPage.ts';
import failures from './en/failures.ts';
import fields from './en/fields.ts';
import frame from './en/frame.ts';
import mainMenu from './en/mainMenu.ts';
import start from './en/start.ts';
import threadMenu from './en/threadMenu.ts';
import type { fr } from './fr.ts';
import { joinTexts } from './joinTexts.ts';

export const en = translationOf<typeof fr>()(
  joinTexts(common, composer, errorPage, failures, fields, frame, mainMenu, start, threadMenu),
);
