import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { FeedWording } from './feedContext.ts';
import { factTextIn } from './sentences/factText.ts';
import { notificationText } from './sentences/notices.ts';
import { stopperOf } from './sentences/runEndings.ts';
import { runEventSentence } from './sentences/runEventSentence.ts';
import { stepTitleText } from './sentences/stepTitles.ts';
import { toolObjectText } from './sentences/toolObject.ts';
import { toolLabel, toolVerb } from './sentences/toolWords.ts';
import { workspaceEventSentence } from './sentences/workspaceEvents.ts';

/** The sentences of a feed's rows; `t` writes in the language of `locale`, and dates in the zone of `zoneOf`. */
export function feedWording(t: Translate, locale: string, zoneOf: () => string): FeedWording {
  return {
    t,
    toolLabel: (toolName) => toolLabel(toolName, t),
    eventSentence(eventType, payload) {
      if (eventType === 'notification.info') return notificationText(payload, t, locale, zoneOf);
      return (
        workspaceEventSentence(eventType, payload, t)?.text ??
        runEventSentence(eventType, payload, t, stopperOf({ eventType, payload }))
      );
    },
    stepTitle(step) {
      const title = stepTitleText(step);
      return title && factTextIn(locale, title);
    },
    callSentence(toolName, toolArgs) {
      const { verb, object } = toolVerb(toolName, 'done', toolObjectText(toolName, toolArgs));
      return [verb, object].flatMap((part) => (part ? factTextIn(locale, part) : [])).join(' · ');
    },
  };
}
