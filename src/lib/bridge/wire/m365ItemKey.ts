/** How addresses name a file or folder of OneDrive or SharePoint: "<driveId>:<itemId>". */
export interface DriveItemRef {
  driveId: string;
  itemId: string;
}

const KEY = /^([\w!.-]{1,200}):([\w!.-]{1,200})$/;

export const m365ItemKey = ({ driveId, itemId }: DriveItemRef) => `${driveId}:${itemId}`;

export function parseM365ItemKey(key: string | null): DriveItemRef | null {
  const [, driveId, itemId] = KEY.exec(key ?? '') ?? [];
  return driveId !== undefined && itemId !== undefined ? { driveId, itemId } : null;
}
