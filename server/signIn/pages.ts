import { LONGEST_NAME, SHORTEST_NAME } from "../../protocol/UserRecord";
import { SHORTEST_PASSWORD, type RefusedEntry } from "../accounts/accounts";
import type { Reply } from "../http/Site";
import { html, type Markup } from "../pages/html";
import { page } from "../pages/page";
import type { Locale, PageTexts } from "../texts/PageTexts";

/** Sent with the entries when the visitor only wants to go on in the other form. */
export const CHANGES_FORM = "changes-form";

/** The entries that the visitor has typed so far, and what was wrong with them. */
interface FormState {
  /** Kept in every address of the page: the sign-in has to find its way back. */
  readonly callback: string;
  readonly language?: Locale | undefined;
  /** Whether the server is more than its user's own. */
  readonly isShared: boolean;
  readonly name?: string;
  readonly email?: string;
  readonly refusal?: RefusedEntry;
}

export function signInPage(texts: PageTexts, state: FormState): Reply {
  return page(
    texts,
    state.refusal ? 422 : 200,
    texts.get("sign_in_title"),
    html`<form method="post">
      ${field(texts, state, { ...email, isFirst: !state.email })}
      ${field(texts, state, {
        name: "password",
        type: "password",
        autocomplete: "current-password",
        isFirst: Boolean(state.email),
      })}
      <button class="Button">${texts.get("sign_in")}</button>
      <p>${texts.get("new_here")} ${otherForm("/new-account", state, texts.get("new_account_link"))}</p>
    </form>`,
  );
}

export function newAccountPage(texts: PageTexts, state: FormState): Reply {
  return page(
    texts,
    state.refusal ? 422 : 200,
    texts.get("new_account_title"),
    html`<form method="post">
      ${field(texts, state, {
        name: "name",
        type: "text",
        autocomplete: "nickname",
        isFirst: true,
        hint: texts.get("name_hint", { min: SHORTEST_NAME, max: LONGEST_NAME }),
      })}
      ${field(texts, state, {
        ...email,
        hint: texts.get(state.isShared ? "email_hint" : "email_hint_own_server"),
      })}
      ${field(texts, state, {
        name: "password",
        type: "password",
        autocomplete: "new-password",
        hint: texts.get("password_hint", { min: SHORTEST_PASSWORD }),
      })}
      <button class="Button">${texts.get("new_account_button")}</button>
      <p>${texts.get("has_account")} ${otherForm("/", state, texts.get("sign_in"))}</p>
    </form>`,
  );
}

/** Leads back to the suite at once; a browser that wants to see a click first gets it from the button. */
export function signedInPage(texts: PageTexts, address: string): Reply {
  return page(
    texts,
    200,
    texts.get("signed_in_title"),
    html`<p>${texts.get("signed_in_text")}</p>
      <a class="Button" href="${address}" autofocus>${texts.get("signed_in_button")}</a>`,
    html`<meta http-equiv="refresh" content="0;url=${address}" />`,
  );
}

export function strayVisitorPage(texts: PageTexts): Reply {
  return page(texts, 400, texts.get("stray_visitor_title"), html`<p>${texts.get("stray_visitor_text")}</p>`);
}

export function missingPage(texts: PageTexts): Reply {
  return page(texts, 404, texts.get("missing_page_title"), html`<p>${texts.get("missing_page_text")}</p>`);
}

/** Takes along the e-mail address that was typed, which a link would not know. */
function otherForm(path: string, { callback, language }: FormState, label: string): Markup {
  const address = `${path}?${new URLSearchParams({ callback, ...(language && { language }) })}`;
  return html`<button class="Link" name="${CHANGES_FORM}" formaction="${address}" formnovalidate>${label}</button>`;
}

interface Field {
  readonly name: "name" | "email" | "password";
  readonly type: string;
  readonly autocomplete: string;
  readonly hint?: string;
  readonly isFirst?: boolean;
}

const email: Field = { name: "email", type: "email", autocomplete: "username" };

function field(texts: PageTexts, state: FormState, { name, type, autocomplete, hint, isFirst }: Field): Markup {
  const refusal = state.refusal?.entry === name ? explain(texts, state.refusal, state.isShared) : undefined;
  const typed = name === "password" ? "" : (state[name] ?? "");
  const note = refusal ?? hint;
  const hasFocus = state.refusal ? refusal : isFirst;
  return html`<div>
    <label for="${name}">${texts.get(name)}</label>
    <input
      id="${name}"
      name="${name}"
      type="${type}"
      value="${typed}"
      autocomplete="${autocomplete}"
      required
      ${note ? html`aria-describedby="${name}-note"` : ""}
      ${refusal ? html`aria-invalid="true"` : ""}
      ${hasFocus ? "autofocus" : ""}
    />
    ${note ? html`<p id="${name}-note" class="Hint ${refusal ? "Hint--refusal" : ""}">${note}</p>` : ""}
  </div>`;
}

function explain(texts: PageTexts, { reason, values }: RefusedEntry, isShared: boolean): string {
  // Only whoever owns the server can replace a forgotten password.
  const isUpToVisitor = reason === "refusal_wrong_password" && !isShared;
  return texts.get(isUpToVisitor ? "refusal_wrong_password_own_server" : reason, values);
}
