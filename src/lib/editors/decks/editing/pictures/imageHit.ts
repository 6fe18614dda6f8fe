/** A picture that a search has found. Texts may be empty, sizes 0. */
export interface ImageHit {
  id: string;
  title: string;
  /** The picture to show and to insert. */
  thumbnail: string;
  /** The page that describes it. */
  source: string;
  license: string;
  creator: string;
  width: number;
  height: number;
  provider: 'Openverse' | 'Wikimedia Commons' | 'Dovrane';
}
