import { createHash } from "node:crypto";
import type { Reply } from "../http/Site";
import type { PageTexts } from "../texts/PageTexts";
import { html, Markup } from "./html";
import { iconAddress, picture } from "./picture";
import { style } from "./style";

const headers = {
  "Content-Type": "text/html; charset=utf-8",
  // The last page of a sign-in holds the user's token.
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

/** The frame of every page that this server shows to people. */
export function page(texts: PageTexts, status: number, title: string, content: Markup, head: Markup | "" = ""): Reply {
  const { text } = html`<!doctype html>
    <html lang="${texts.locale}">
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
