/** Filters that a phone has in a sheet, and what opens the sheet there. */
export const NOT_ON_PHONES = 'max-[34.0625rem]:hidden';
export const ON_PHONES = 'min-[34.0625rem]:hidden';
