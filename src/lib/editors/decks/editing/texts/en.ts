import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import around from './en/around.ts';
import host from './en/host.ts';
import panels from './en/panels.ts';
import review from './en/review.ts';
import ribbon from './en/ribbon.ts';
import stage from './en/stage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(around, host, panels, review, ribbon, stage),
);
