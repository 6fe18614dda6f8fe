/** Who writes to the owner of a played mailbox. Nobody answers at the addresses of programs. */
export const PEOPLE = {
  bo: { name: 'Bo Lindqvist', address: 'bo.lindqvist@harbour.example' },
  dana: { name: 'Dana Okoye', address: 'dana.okoye@harbour.example' },
  cleo: { name: 'Cleo Marin', address: 'cleo.marin@elsewhere.example' },
  emil: { name: 'Emil Sand', address: 'emil.sand@elsewhere.example' },
  ines: { name: 'Ines Duarte', address: 'ines.duarte@elsewhere.example' },
  paul: { name: 'Paul Weber', address: 'paul.weber@elsewhere.example' },
  marta: { name: 'Marta Rey', address: 'marta.rey@town.example' },
  noor: { name: 'Noor Haddad', address: 'noor.haddad@sailing.example' },
} as const;

export const PROGRAMS = {
  harbour: { name: 'Harbour News', address: 'news@harbour-news.example' },
  knots: { name: 'Sailing Weekly', address: 'letter@sailing-weekly.example' },
  teachers: { name: 'Classroom', address: 'hello@classroom.example' },
  shop: { name: 'Ship Chandler', address: 'no-reply@chandler.example' },
  post: { name: 'Parcel Post', address: 'no-reply@parcels.example' },
  booking: { name: 'Boat Booking', address: 'no-reply@boats.example' },
  supplies: { name: 'Harbour Supplies', address: 'accounts@harbour-supplies.example' },
} as const;

export const POSTMASTER = { name: 'Postmaster', address: 'postmaster@mail.outlook.example' };
