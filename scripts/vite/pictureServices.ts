const setting = (name: string, usual: string) => process.env[`DOVRANE_${name}`] || usual;
const openverse = setting('OPENVERSE_URL', 'https://api.openverse.org');
const commons = setting('COMMONS_URL', 'https://commons.wikimedia.org');

/** Who finds free pictures for a person. Pages may reach these hosts outside, and no other. */
export const pictureServices = {
  openverse,
  commons,
  hosts: [
    ...new Set(
      [
        openverse,
        commons,
        setting('OPENVERSE_PICTURES', openverse),
        setting('COMMONS_PICTURES', 'https://upload.wikimedia.org'),
      ].map((address) => new URL(address).origin),
    ),
  ],
};
