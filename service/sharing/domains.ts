import type { Account } from '../common/accounts.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import { domainOf } from '../artifacts/grants.ts';

/** Where anybody gets an address: such a domain says nothing about who somebody is. */
const PUBLIC = new Set(
  (
    'gmail.com googlemail.com outlook.com outlook.fr outlook.de outlook.it outlook.es outlook.pt hotmail.com ' +
    'hotmail.fr hotmail.de hotmail.it hotmail.es hotmail.co.uk live.com live.fr live.de live.it live.co.uk msn.com ' +
    'yahoo.com yahoo.fr yahoo.de yahoo.it yahoo.es yahoo.co.uk yahoo.com.br ymail.com rocketmail.com aol.com ' +
    'icloud.com me.com mac.com proton.me protonmail.com pm.me tutanota.com tutanota.de tuta.com tuta.io hey.com ' +
    'gmx.com gmx.net gmx.de gmx.at gmx.ch gmx.fr web.de t-online.de freenet.de arcor.de posteo.de mailbox.org ' +
    'bluewin.ch hispeed.ch sunrise.ch orange.fr wanadoo.fr free.fr laposte.net sfr.fr neuf.fr bbox.fr libero.it ' +
    'virgilio.it alice.it tiscali.it tin.it telefonica.net sapo.pt uol.com.br bol.com.br terra.com.br zoho.com ' +
    'zohomail.com fastmail.com fastmail.fm mail.com email.com yandex.com yandex.ru mail.ru qq.com 163.com 126.com ' +
    'comcast.net verizon.net att.net btinternet.com sky.com'
  ).split(' '),
);

/** The domain that a person wrote as "@example.org", when they may share with everybody there. */
export function sharedDomain(
  typed: string,
  { email }: Account,
): { ok: true; domain: string } | Refusal {
  const domain = typed.trim().replace(/^@/, '').toLowerCase();
  if (PUBLIC.has(domain)) {
    const reason = 'domain_is_public_mailbox';
    return refuse(403, 'Anybody can get an address there.', { reason });
  }
  if (domain !== domainOf(email)) {
    const reason = 'domain_outside_workspace';
    return refuse(403, 'People share with the domain of their own address.', { reason });
  }
  return { ok: true, domain };
}
