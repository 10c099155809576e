// @vitest-environment jsdom
import { readFileSync } from "node:fs";
import { runInThisContext } from "node:vm";
import { beforeEach, expect, test, vi } from "vitest";
import { addBrowserNotices } from "../scripts/browserNotices";

const page = addBrowserNotices(readFileSync("index.html", "utf8"));
const [, body = "", script = ""] = /<body>(.*)<script>(.*?)<\/script>/s.exec(page) ?? [];
const [, noticeScript = ""] = /<script>(.*?)<\/script>/s.exec(page) ?? [];

/** Answers when it is told to, so that a slow download takes no time. */
class Download {
  static all: Download[] = [];
  name = "";
  onprogress = (_event: { loaded: number }) => {};
  onload = () => {};
  setRequestHeader = () => {};
  open = (_method: string, name: string) => void (this.name = name);
  send = () => void Download.all.push(this);
}

function boot(names: { css: string; js: string }): void {
  const built = script
    .replace('"./assets/__CSS_UID__", size: 0', `"${names.css}", size: 233674`)
    .replace('"./assets/__JS_UID__", size: 0', `"${names.js}", size: 2989887`)
    .replace("picturesToFetch = []", 'picturesToFetch = ["a.png"]');
  document.head.innerHTML = "";
  document.body.innerHTML = body;
  runInThisContext(`{${built}}`);
}

const listHead = () =>
  Array.from(document.head.children, (element) =>
    element instanceof HTMLScriptElement
      ? element.getAttribute("src")
      : `${element.getAttribute("rel")} ${element.getAttribute("href")}`,
  );

beforeEach(() => {
  Download.all = [];
  vi.stubGlobal("XMLHttpRequest", Download);
  vi.useFakeTimers({ toFake: ["Date"] });
});

test("the stylesheet is attached before the script, and a long wait shows how far it is", () => {
  boot({ css: "a.css", js: "a.js" });
  const text = document.getElementById("loading-text")!;
  Download.all[0]!.onprogress({ loaded: 233674 });
  expect(text.style.visibility).toBe("");
  expect(listHead()).toEqual([]);

  Download.all[0]!.onload();
  const whileScriptLoads = ["stylesheet a.css", "preload a.png"];
  expect(listHead()).toEqual(whileScriptLoads);

  vi.advanceTimersByTime(800);
  Download.all[1]!.onprogress({ loaded: 100_000 });
  expect(text.style.visibility).toBe("visible");
  expect(text.textContent).toBe("Loading app data 10%...");

  Download.all[1]!.onload();
  expect(listHead()).toEqual([...whileScriptLoads, "a.js"]);
});

test("a page that was not built loads nothing", () => {
  boot({ css: "./assets/__CSS_UID__", js: "./assets/__JS_UID__" });
  expect(Download.all).toEqual([]);
});

test.each([
  { language: "de-AT", title: "Lorvan läuft in diesem Browser nicht" },
  { language: "pt-BR", title: "O Lorvan não funciona neste navegador" },
  { language: "ja", title: "Lorvan does not run in this browser" },
])("a browser in $language that stops at the script says so", ({ language, title }) => {
  vi.spyOn(navigator, "language", "get").mockReturnValue(language);
  document.body.innerHTML = body;
  runInThisContext(noticeScript);
  dispatchEvent(new ErrorEvent("error"));
  expect(document.querySelector("h1")?.textContent).toBe(title);
});
