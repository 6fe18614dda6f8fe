interface BuildSettings {
  appBaseUrl?: string;
  backOfficeUrl?: string;
  /** The maker's other web applications, by the id that the product switcher gives them. */
  applications?: Record<string, string>;
  productUrl?: string;
  makerName?: string;
  makerUrl?: string;
  operator?: Partial<Operator>;
  pictureServices?: PictureServices;
}

/** Who runs the service that this client belongs to, as the legal documents name them. */
export interface Operator {
  name: string;
  address: string;
  email: string;
  /** The register that lists them, with their number in it. */
  register: string;
  /** Who keeps the data for them, and in which country. */
  hosting: string;
}

/** Outside services that find free pictures. */
export interface PictureServices {
  openverse: string;
  commons: string;
  /** Their origins, and those that their pictures come from. */
  hosts: readonly string[];
}

declare const __BUILD_SETTINGS__: BuildSettings;

/** What the build is told of the product's surroundings; the service, which has no build, knows none. */
const settings: BuildSettings = typeof __BUILD_SETTINGS__ === 'undefined' ? {} : __BUILD_SETTINGS__;

/** The address of the public web application, for links that leave this one. */
export const APP_BASE_URL = withoutEndSlash(settings.appBaseUrl);

/** The web sites of the product and of its maker; empty when the build names none. */
export const PRODUCT_URL = settings.productUrl ?? '';
export const MAKER_URL = settings.makerUrl ?? '';
export const MAKER_NAME = settings.makerName || 'Kestrand';

/** Details that the build does not name are missing. */
export const OPERATOR: Partial<Operator> = settings.operator ?? {};

export const PICTURE_SERVICES: PictureServices = settings.pictureServices ?? {
  openverse: '',
  commons: '',
  hosts: [],
};

/** The address of a page of the back office. */
export function backOfficeUrl(path: string): string {
  return withoutEndSlash(settings.backOfficeUrl) + path;
}

/** Where an entry of the product switcher leads; "app" is this application. */
export function applicationUrl(id: string): string {
  return id === 'app' ? '/' : `${withoutEndSlash(settings.applications?.[id])}/`;
}

function withoutEndSlash(address = ''): string {
  return address.replace(/\/+$/, '');
}
