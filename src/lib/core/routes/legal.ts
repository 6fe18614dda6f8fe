/** The legal notice. */
export const legalPageHref1 = () => '/legal/notice';
/** The privacy policy. */
export const legalPageHref2 = () => '/legal/privacy';
/** The terms of use. */
export const legalPageHref3 = () => '/legal/terms';
