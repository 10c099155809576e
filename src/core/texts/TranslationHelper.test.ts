/*
 * Runs the helper, i18next and the store together against a faked `fetch`, from before any texts
 * are loaded to after a change of language. The steps share one i18next instance and one store, so
 * each builds on the state that the one before it left.
 */
import { expect, test, vi } from "vitest";
import { AppId } from "../AppId";
import { formatString, getString } from "./getString";
import { Language } from "./Language";
import { TransientStore } from "../stores/TransientStore";
import { TranslationHelper } from "./TranslationHelper";
import { TranslationHelperStatus } from "./TranslationHelperStatus";

/** The served files; all others are missing. */
const files: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  "en/zav-strings_general": { chapter_number: "{$name} has unlocked chapter {$chapter} of {$level}. $t(x)" },
  "en/kiv-strings_general": { app_name: "Kivrel" },
  "fr/kiv-strings_general": { app_name: "Kivrel, en rythme" },
};

const status = () => TransientStore.getState().translationHelperStatus;

test("texts arrive by app, are filled in, and change with the language", async () => {
  vi.stubGlobal("fetch", async (url: string) => {
    // The part of the URL between "locales/" and ".json" is the key in `files`, as in
    // "en/kiv-strings_general".
    const texts = files[/locales\/(.+)\.json/.exec(url)![1]!];
    return new Response(JSON.stringify(texts), { status: texts ? 200 : 404 });
  });
  expect(getString("app_name", "general", AppId.KIV)).toBe("app_name");

  const helper = new TranslationHelper(Language.English);
  // The constructor has published nothing by now, as `load` first awaits i18next. This is the
  // status that the store held before.
  expect(status()).toBe(TranslationHelperStatus.Loading);
  await vi.waitFor(() => expect(status()).toBe(TranslationHelperStatus.Ready));
  // Missing files count as loaded, so progress reaches 1 although English has only two files here.
  expect(TransientStore.getState().translationHelperProgress).toBe(1);
  expect(getString("app_name", "general", AppId.KIV)).toBe("Kivrel");
  expect(getString("app_name", "general")).toBe("app_name");

  // A name may hold what JavaScript or the texts themselves take for a placeholder.
  const values = { name: "$& {$chapter}", chapter: 3, unused: 1 };
  // One pass fills the text: the "{$chapter}" that came in with the name stays, and so does
  // "{$level}", which has no value.
  const text = "$& {$chapter} has unlocked chapter 3 of {$level}. $t(x)";
  expect(formatString("chapter_number", "general", values)).toBe(text);

  // Not awaited yet: the switch is published before the first `await` in `changeLanguage`, so it
  // shows at once.
  const switched = helper.changeLanguage(Language.French);
  expect(status()).toBe(TranslationHelperStatus.SwitchingLanguage);
  await switched;
  expect(status()).toBe(TranslationHelperStatus.Ready);
  expect(getString("app_name", "general", AppId.KIV)).toBe("Kivrel, en rythme");
  // French has no such file, and no English text steps in for it.
  expect(getString("chapter_number", "general")).toBe("chapter_number");
});
