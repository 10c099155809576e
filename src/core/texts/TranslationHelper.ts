import i18next from "i18next";
import HttpBackend, { type HttpBackendOptions } from "i18next-http-backend";
import { staticBase, textsVersion } from "../build";
import { languages, type Language } from "./Language";
import { localeNamespaces, startNamespaces } from "./localeNamespaces";
import { TransientStore } from "../stores/TransientStore";
import { TranslationHelperStatus } from "./TranslationHelperStatus";

/** Every screen is drawn again when progress is published, and the files arrive by the dozen. */
const progressIntervalMs = 50;

/** Loads the texts of the interface, in one language at a time. `getString` looks them up. */
export class TranslationHelper {
  /** Resolves when all texts of the first language are there. */
  readonly loaded: Promise<void>;
  private locale: string;
  private readonly loadedNamespaces = new Set<string>();
  private progressTimer?: ReturnType<typeof setTimeout>;

  constructor(language: Language) {
    this.locale = languages[language].code;
    setPageLanguage(this.locale);
    this.loaded = this.load();
  }

  /** The code by which numbers and dates are written. */
  getLocale(): string {
    return this.locale;
  }

  /** True well before all texts are there. Progress is published at that moment. */
  hasStartTexts(): boolean {
    return startNamespaces.every((namespace) => this.loadedNamespaces.has(namespace));
  }

  async changeLanguage(language: Language): Promise<void> {
    const locale = languages[language].code;
    this.locale = locale;
    publish(TranslationHelperStatus.SwitchingLanguage, 1);
    setPageLanguage(locale);
    await i18next.changeLanguage(locale);
    // Somebody may have chosen a third language meanwhile.
    if (this.locale === locale) publish(TranslationHelperStatus.Ready, 1);
  }

  private async load(): Promise<void> {
    const first = [localeNamespaces[0]!, ...startNamespaces];
    await i18next.use(HttpBackend).init<HttpBackendOptions>({
      lng: this.locale,
      // A missing text shows as its key: a text in another language would only hide that it is missing.
      fallbackLng: false,
      load: "currentOnly",
      ns: first,
      keySeparator: false,
      nsSeparator: false,
      initAsync: false,
      // The first screen waits for these, so none of them waits for another.
      maxParallelReads: first.length,
      backend: { loadPath: `${staticBase}locales/{{lng}}/{{ns}}.json?b=${textsVersion}` },
    });
    // Files that could not be had count as well: their keys show instead, which is better than no screen.
    for (const namespace of first) this.loadedNamespaces.add(namespace);
    this.publishProgress();
    await this.loadNamespaces(localeNamespaces.filter((namespace) => !first.includes(namespace)));
  }

  private async loadNamespaces(namespaces: readonly string[]): Promise<void> {
    await Promise.all(
      namespaces.map(async (namespace) => {
        await i18next.loadNamespaces(namespace);
        this.loadedNamespaces.add(namespace);
        this.progressTimer ??= setTimeout(() => this.publishProgress(), progressIntervalMs);
      }),
    );
    // At once: screens wait for it.
    this.publishProgress();
  }

  private publishProgress(): void {
    clearTimeout(this.progressTimer);
    this.progressTimer = undefined;
    const progress = this.loadedNamespaces.size / localeNamespaces.length;
    publish(progress < 1 ? TranslationHelperStatus.Loading : TranslationHelperStatus.Ready, progress);
  }
}

function publish(status: TranslationHelperStatus, progress: number): void {
  TransientStore.dispatch({ type: "SetTranslationHelperStatus", payload: { status, progress } });
}

function setPageLanguage(locale: string): void {
  if (typeof document !== "undefined") document.documentElement.lang = locale;
}
