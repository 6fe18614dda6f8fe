import common from './fr/common.ts';
import composer from './fr/composer.ts';
import errorPage from './fr/errorPage.ts';
import failures from './fr/failures.ts';
import fields from './fr/fields.ts';
import frame from './fr/frame.ts';
import mainMenu from './fr/mainMenu.ts';
import start from './fr/start.ts';
import threadMenu from './fr/threadMenu.ts';
import { joinTexts } from './joinTexts.ts';

export const fr = joinTexts(
  common,
  composer,
  errorPage,
  failures,
  fields,
  frame,
  mainMenu,
  start,
  threadMenu,
);
