/**
 * Tells whether texts are still loading, all there, or changing language.
 */
export enum TranslationHelperStatus {
  Loading = "Loading",
  Ready = "Ready",
  SwitchingLanguage = "SwitchingLanguage",
}
