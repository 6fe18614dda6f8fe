const address = (process.env['DOVRANE_FONT_SERVICE'] ?? '').replace(/\/+$/, '');
const files = process.env['DOVRANE_FONT_FILES'] || address;

/** Who lends pages the fonts that themes name, if it isn't our own service. Pages may reach these hosts for them. */
export const fontService = {
  address,
  hosts: address ? [...new Set([address, files].map((one) => new URL(one).origin))] : [],
};
