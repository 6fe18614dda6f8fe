import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './pt/around.ts';
import host from './pt/host.ts';
import panels from './pt/panels.ts';
import review from './pt/review.ts';
import ribbon from './pt/ribbon.ts';
import stage from './pt/stage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(around, host, panels, review, ribbon, stage),
);
