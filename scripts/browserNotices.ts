import { existsSync, readdirSync, readFileSync } from "node:fs";

/** What the error screens say, one file for each language that words anything differently. */
export const errorTextFiles: readonly string[] = readdirSync("assets/texts")
  .map((locale) => `assets/texts/${locale}/web.errors.json`)
  .filter((file) => existsSync(file));

/**
 * Gives the page the notice for browsers that are too old, in every language: such a browser cannot run the script that
 * would fetch it.
 */
export function addBrowserNotices(html: string): string {
  const notices: Record<string, readonly [title: string, text: string]> = {};
  for (const file of errorTextFiles) {
    const { all } = JSON.parse(readFileSync(file, "utf8")) as { all: Readonly<Record<string, string>> };
    const { error_unsupported_browser_title: title, error_unsupported_browser_text: text } = all;
    if (title && text) notices[file.split("/")[2]!] = [title, text];
  }
  return html.replace("browserNotices = {}", () => `browserNotices = ${JSON.stringify(notices)}`);
}
