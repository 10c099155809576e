import { splitAddress, type Reply, type Site } from "../http/Site";
import type { App, Settings } from "../settings";
import { html } from "../pages/html";
import { page } from "../pages/page";
import { chooseLocale } from "../texts/chooseLocale";
import { PageTexts } from "../texts/PageTexts";
import { readShareCode } from "./shareCodes";

const appNames: Readonly<Record<App, string>> = { zav: "Zavelin", yosk: "Yoskel", kiv: "Kivrel" };

/**
 * The page to which the link in an invitation leads. It only repeats the code of its address: if it looked the program
 * up, anybody could try codes here without an account and without a limit.
 */
export function createInvitationSite(app: App, { isShared }: Settings): Site {
  return (request) => {
    const [, written = ""] = /^\/join\/([^/]+)\/?$/.exec(splitAddress(request).path) ?? [];
    const code = readShareCode(written);
    const texts = new PageTexts(chooseLocale(request.headers["accept-language"]));
    return Promise.resolve(
      code ? invitationPage(texts, appNames[app], code, isShared) : brokenLinkPage(texts, appNames[app]),
    );
  };
}

function invitationPage(texts: PageTexts, app: string, code: string, isShared: boolean): Reply {
  return page(
    texts,
    200,
    texts.get("invitation_title", { app }),
    html`<p>${texts.get("invitation_text")}</p>
      <p class="Code" translate="no">${code}</p>
      <ol class="Steps">
        <li>${texts.get("invitation_step_1", { app })}</li>
        <li>${texts.get("invitation_step_2")}</li>
        <li>${texts.get("invitation_step_3")}</li>
      </ol>
      ${isShared ? "" : html`<p>${texts.get("invitation_own_server")}</p>`}`,
  );
}

function brokenLinkPage(texts: PageTexts, app: string): Reply {
  return page(texts, 404, texts.get("broken_link_title"), html`<p>${texts.get("broken_link_text", { app })}</p>`);
}
