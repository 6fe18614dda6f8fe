/** Why a file was not taken, in a sentence for the person. */
export class Refused extends Error {
  override name = 'Refused';
}
