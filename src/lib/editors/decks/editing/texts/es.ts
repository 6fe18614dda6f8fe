import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './es/around.ts';
import host from './es/host.ts';
import panels from './es/panels.ts';
import review from './es/review.ts';
import ribbon from './es/ribbon.ts';
import stage from './es/stage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(around, host, panels, review, ribbon, stage),
);
