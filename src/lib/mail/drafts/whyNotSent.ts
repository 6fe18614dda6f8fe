import { failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { LARGE_SEND_CONSENT_REQUIRED, SEND_UNCONFIRMED } from '#lib/bridge/wire/mailReplies.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { largeSendsHref } from '#lib/m365/microsoftConnectorRoutes.ts';

interface NotSent {
  text: string;
  /** Where the person allows what their mailbox has refused. */
  consentHref?: string;
}

export function whyNotSent(failure: unknown, accountId: string): NotSent {
  switch (failureReason(failure)) {
    case LARGE_SEND_CONSENT_REQUIRED:
      return {
        text: translate('compose.largeSendConsent'),
        consentHref: largeSendsHref(accountId),
      };
    case SEND_UNCONFIRMED:
      return { text: translate('activity.draftSendInterrupted') };
    default:
      return { text: failureText(failure) };
  }
}
