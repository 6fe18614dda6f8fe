import { connectHref, type MicrosoftResource } from '#lib/m365/channels.ts';
import type { Person } from '../testService.ts';
import type { RunningService } from '../startService.ts';

/** A person's browser at the pages of the other side. */
export interface OtherSide {
  /** Presses a button; gives the address that the page leads on to. */
  press(path: string, fields: Record<string, string>): Promise<string>;
  /** Leaves for the sign-in and answers there; gives the page at the end. */
  connect(
    answer?: 'allow' | 'refuse',
    email?: string,
    purpose?: MicrosoftResource,
  ): Promise<string>;
}

export function otherSideOf({ address }: RunningService, person: Person): OtherSide {
  let { cookie } = person;
  const press: OtherSide['press'] = async (path, fields) => {
    const answer = await fetch(address + path, {
      method: 'POST',
      redirect: 'manual',
      headers: { cookie },
      body: new URLSearchParams(fields),
    });
    for (const set of answer.headers.getSetCookie()) cookie += `; ${set.split(';')[0]}`;
    return answer.headers.get('Location') ?? '';
  };
  return {
    press,
    async connect(answer = 'allow', email = 'ada@example.org', purpose = 'files') {
      const consent = await press(connectHref(purpose), {});
      const back = await press(consent, { answer, email });
      const end = await person.send('GET', back);
      return end.headers.get('Location') ?? '';
    },
  };
}
