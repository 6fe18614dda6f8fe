/** The pages of the played Microsoft, which stand in for those that a browser is sent to. */
export const PLAYED_PAGES = '/auth/connections/microsoft';

export const MAIL_PAGE = `${PLAYED_PAGES}/mail`;

export const fileAddress = (driveId: string, itemId: string) =>
  `${driveAddress(driveId)}/${itemId}`;
/** A library's own address ends in the name of a folder; the bin stands beside it. */
export const libraryAddress = (driveId: string) => `${driveAddress(driveId)}/Documents`;
export const binAddress = (driveId: string) =>
  `${driveAddress(driveId)}/_layouts/15/RecycleBin.aspx`;
export const siteAddress = (siteId: string) =>
  `${PLAYED_PAGES}/sites/${encodeURIComponent(siteId)}`;

const driveAddress = (driveId: string) => `${PLAYED_PAGES}/files/${driveId}`;
