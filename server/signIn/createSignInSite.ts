import type { IncomingMessage } from "node:http";
import { createAccount, RefusedEntry, signIn } from "../accounts/accounts";
import { createToken } from "../accounts/tokens";
import { findUserRecord } from "../accounts/findUserRecord";
import { clientAddress } from "../http/clientAddress";
import { readBody } from "../http/readBody";
import { splitAddress, type Site } from "../http/Site";
import type { Settings } from "../settings";
import type { Database } from "../storage/Database";
import { chooseLocale } from "../texts/chooseLocale";
import { locales, PageTexts } from "../texts/PageTexts";
import { findReturnAddress } from "./findReturnAddress";
import { CHANGES_FORM, missingPage, newAccountPage, signedInPage, signInPage, strayVisitorPage } from "./pages";
import { scramble } from "./scramble";

const FORM_LIMIT = 10_000;

/** The page on which people make an account and sign in. The suite opens it, and it leads back to the suite. */
export function createSignInSite(settings: Settings, database: Database): Site {
  return async (request) => {
    const { path, query } = splitAddress(request);
    const parameters = new URLSearchParams(query);
    // The suite names the language in which its user reads it, which may be another one than the browser's.
    const language = locales.find((locale) => locale === parameters.get("language"));
    const texts = new PageTexts(language ?? chooseLocale(request.headers["accept-language"]));
    const showForm = path === "/" ? signInPage : path === "/new-account" ? newAccountPage : undefined;
    if (!showForm) return missingPage(texts);
    const callback = parameters.get("callback") ?? "";
    const returnAddress = findReturnAddress(callback, settings.webPageOrigins);
    if (!returnAddress) return strayVisitorPage(texts);
    const state = { callback, language, isShared: settings.isShared, email: parameters.get("email") ?? "" };
    if (request.method !== "POST") return showForm(texts, state);
    if (!isFromOwnPage(request, settings)) return strayVisitorPage(texts);

    const form = new URLSearchParams(await readBody(request, FORM_LIMIT));
    const entry = (name: string) => form.get(name) ?? "";
    const typed = { ...state, name: entry("name"), email: entry("email") };
    if (form.has(CHANGES_FORM)) {
      // A page with an address of its own: the browser could not go back to the answer to a form.
      parameters.set("email", typed.email);
      return { status: 303, headers: { Location: `${path}?${parameters}` } };
    }
    const visitor = { email: typed.email, password: entry("password"), address: clientAddress(request, settings) };
    const getNow = () => new Date();
    try {
      const user =
        showForm === signInPage
          ? await signIn(database, visitor, getNow)
          : await createAccount(database, visitor, typed.name, getNow);
      const record = await findUserRecord(settings, database, user, await createToken(database, user));
      return signedInPage(texts, `${returnAddress}?auth=${scramble(JSON.stringify(record), settings.signInShift)}`);
    } catch (error) {
      if (!(error instanceof RefusedEntry)) throw error;
      return showForm(texts, { ...typed, refusal: error });
    }
  };
}

/**
 * Guards against CSRF: another site could sign its visitor into an account of its own choice, or guess passwords from
 * their address. Browsers name the sender of every form; a program that names none can only act for itself.
 */
function isFromOwnPage({ headers: { origin } }: IncomingMessage, { signInHost }: Settings): boolean {
  return origin === undefined || origin === new URL(signInHost).origin;
}
