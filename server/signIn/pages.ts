import { createHash } from "node:crypto";
import { SHORTEST_PASSWORD, type RefusedEntry } from "../accounts/accounts";
import { LONGEST_NAME, SHORTEST_NAME } from "../accounts/readName";
import type { Reply } from "../http/Site";
import { html, Markup } from "./html";
import { iconAddress, picture } from "./picture";
import { style } from "./style";

const headers = {
  "Content-Type": "text/html; charset=utf-8",
  // The last page holds the user's token.
  "Cache-Control": "no-store",
  // With "no-referrer" the browser would not tell us either that a form comes from our own page.
  "Referrer-Policy": "same-origin",
  // A site that opens this page keeps no hold on its window, through which it could send a link in our name.
  "Cross-Origin-Opener-Policy": "same-origin",
  "Content-Security-Policy": [
    "default-src 'none'",
    `style-src 'sha256-${createHash("sha256").update(style).digest("base64")}'`,
    "img-src data:",
    "font-src data:",
    "form-action 'self'",
    "base-uri 'none'",
    "frame-ancestors 'none'",
  ].join("; "),
};

function page(status: number, title: string, content: Markup, head: Markup | "" = ""): Reply {
  const { text } = html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title} – Lorvan</title>
        <link rel="icon" href="${iconAddress}" />
        ${head}
        <style>${new Markup(style)}</style>
      </head>
      <body>
        <main class="Card">
          ${picture}
          <div class="Card__Content">
            <h1>${title}</h1>
            ${content}
          </div>
        </main>
      </body>
    </html>`;
  return { status, headers, body: text };
}

/** What the visitor has typed so far, and what was wrong with it. */
export interface FormState {
  /** Kept in every address of the page: the sign-in has to find its way back. */
  readonly callback: string;
  readonly name?: string;
  readonly email?: string;
  readonly refusal?: RefusedEntry;
}

export function signInPage(state: FormState): Reply {
  return page(
    state.refusal ? 422 : 200,
    "Sign in to Lorvan",
    html`<form method="post">
        ${field(state, { ...email, isFirst: true })}
        ${field(state, { name: "password", label: "Password", type: "password", autocomplete: "current-password" })}
        <button class="Button">Sign in</button>
      </form>
      <p>New to Lorvan? <a class="Link" href="${addressOf("/new-account", state)}">Create an account</a></p>`,
  );
}

export function newAccountPage(state: FormState): Reply {
  return page(
    state.refusal ? 422 : 200,
    "Create your account",
    html`<form method="post">
        ${field(state, {
          name: "name",
          label: "Name",
          type: "text",
          autocomplete: "nickname",
          isFirst: true,
          hint: `${SHORTEST_NAME} to ${LONGEST_NAME} characters. Other players see it on leaderboards.`,
        })}
        ${field(state, email)}
        ${field(state, {
          name: "password",
          label: "Password",
          type: "password",
          autocomplete: "new-password",
          hint: `At least ${SHORTEST_PASSWORD} characters.`,
        })}
        <button class="Button">Create account</button>
      </form>
      <p>Already have an account? <a class="Link" href="${addressOf("/", state)}">Sign in</a></p>`,
  );
}

/** Leads back to the suite at once; a browser that wants to see a click first gets it from the button. */
export function signedInPage(address: string): Reply {
  return page(
    200,
    "You are signed in",
    html`<p>Lorvan opens by itself. If it does not, make sure that it is running and press the button.</p>
      <a class="Button" href="${address}" autofocus>Open Lorvan</a>`,
    html`<meta http-equiv="refresh" content="0;url=${address}" />`,
  );
}

export function strayVisitorPage(): Reply {
  return page(
    400,
    "Please start from Lorvan",
    html`<p>Open Lorvan and press “Sign In” there: it leads to this page.</p>`,
  );
}

export function missingPage(): Reply {
  return page(404, "There is no such page", html`<p>Open Lorvan and press “Sign In” there.</p>`);
}

function addressOf(path: string, { callback }: FormState): string {
  return `${path}?callback=${encodeURIComponent(callback)}`;
}

interface Field {
  readonly name: "name" | "email" | "password";
  readonly label: string;
  readonly type: string;
  readonly autocomplete: string;
  readonly hint?: string;
  readonly isFirst?: boolean;
}

const email: Field = { name: "email", label: "E-mail address", type: "email", autocomplete: "username" };

function field(state: FormState, { name, label, type, autocomplete, hint, isFirst }: Field): Markup {
  const refusal = state.refusal?.entry === name ? state.refusal.message : undefined;
  const typed = name === "password" ? "" : (state[name] ?? "");
  const note = refusal ?? hint;
  const hasFocus = state.refusal ? refusal : isFirst;
  return html`<div>
    <label for="${name}">${label}</label>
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
