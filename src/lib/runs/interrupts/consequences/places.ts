/*
 * Words drive places and the holders of access to suit the person who reads. The standing is
 * passed down to each wording: it picks the phrase for a drive without a name, and it lets only
 * the launcher see an address.
 */
import type { AccessTarget, DrivePlace } from '#lib/bridge/interrupts/operations.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** Whether the viewer launched the run. Others do not learn the addresses that it deals with. */
export type Standing = 'launcher' | 'other';

/** "your OneDrive › Courses › Spring" */
export function drivePlaceText(
  { driveName, path }: DrivePlace,
  t: Translate,
  standing: Standing,
): string {
  const drive =
    driveName === null ? ownDrive(t, standing) : t('common.quoted', { text: driveName });
  // Empty segments are dropped: "/Courses//Spring/" gives the drive, Courses and Spring, and an
  // empty path gives the drive alone.
  return [drive, ...path.split('/').filter(Boolean)].join(' › ');
}

export function ownDrive(t: Translate, standing: Standing): string {
  return t(standing === 'launcher' ? 'interrupt.m365.ownDrive' : 'interrupt.m365.launcherDrive');
}

export function accessName(who: AccessTarget, t: Translate, standing: Standing): string {
  if (who.kind === 'link') return t(`interrupt.consequence.who.link.${who.scope}`);
  const { displayName, address, external } = who;
  // A display name with an @ in it is treated as an address and dropped, since it would otherwise
  // reach readers other than the launcher. They then get the general word for a guest or a person.
  const name = displayName?.includes('@') ? null : displayName;
  if (name) return standing === 'launcher' && address ? `${name} (${address})` : name;
  if (standing === 'launcher' && address) return address;
  return t(`interrupt.consequence.who.${external ? 'guest' : 'person'}`);
}
