declare module 'snowball-stemmers' {
  interface Stemmer {
    /** Of a word in small letters. */
    stem(word: string): string;
  }
  const stemmers: { newStemmer(language: string): Stemmer };
  export default stemmers;
}
