import { readFileSync } from "node:fs";
import { createRequire } from "node:module";

const { resolve } = createRequire(import.meta.url);

/** Inside the style, because the page may load nothing from anywhere. */
function fontFace(alphabet: string, weight: number): string {
  const font = readFileSync(resolve(`@fontsource/roboto/files/roboto-${alphabet}-${weight}-normal.woff2`), "base64");
  return `@font-face {
  font-family: Roboto;
  font-weight: ${weight};
  src: url(data:font/woff2;base64,${font});
}`;
}

/** A browser takes each letter from the last of these that has it. */
const fontFaces = ["cyrillic", "latin-ext", "latin"].flatMap((alphabet) =>
  [400, 500].map((weight) => fontFace(alphabet, weight)),
);

/** The look of the suite, light or dark as the system prefers. */
export const style = `
${fontFaces.join("\n")}
:root {
  --page: #eeeeee;
  --surface: #ffffff;
  --text: rgba(0, 0, 0, 0.87);
  --text-secondary: rgba(0, 0, 0, 0.6);
  --edge: #8c8c8c;
  --link: #2a6478;
  --refusal: #a32b30;
  --shadow: 0 1px 3px rgba(0, 0, 0, 0.24), 0 4px 12px rgba(0, 0, 0, 0.08);
  color-scheme: light dark;
}
@media (prefers-color-scheme: dark) {
  :root {
    --page: #1a1a1a;
    --surface: #262626;
    --text: #eeeeee;
    --text-secondary: #b0b0b0;
    --edge: #858585;
    --link: #8cc4d6;
    --refusal: #f08a80;
    --shadow: 0 1px 3px rgba(0, 0, 0, 0.5), 0 4px 12px rgba(0, 0, 0, 0.25);
  }
}
* {
  box-sizing: border-box;
}
body {
  display: flex;
  min-height: 100vh;
  margin: 0;
  padding: 24px;
  background: var(--page);
  color: var(--text);
  font: 16px/1.5 Roboto, "Segoe UI", system-ui, sans-serif;
}
.Card {
  width: 100%;
  max-width: 440px;
  margin: auto;
  overflow: hidden;
  border-radius: 4px;
  background: var(--surface);
  box-shadow: var(--shadow);
}
.Picture {
  display: block;
  width: 100%;
  height: 136px;
}
.Card__Content {
  display: grid;
  gap: 20px;
  padding: 32px;
}
h1 {
  margin: 0;
  font-size: 26px;
  font-weight: 400;
  line-height: 1.25;
}
p {
  margin: 0;
}
form {
  display: grid;
  gap: 20px;
}
label {
  display: block;
  margin-bottom: 6px;
  font-size: 14px;
  font-weight: 500;
}
input {
  width: 100%;
  height: 44px;
  padding: 0 12px;
  border: 1px solid var(--edge);
  border-radius: 4px;
  background: transparent;
  color: inherit;
  font: inherit;
}
input[aria-invalid] {
  border-color: var(--refusal);
}
.Hint {
  margin-top: 6px;
  color: var(--text-secondary);
  font-size: 14px;
}
.Hint--refusal {
  color: var(--refusal);
}
.Button {
  display: block;
  width: 100%;
  padding: 10px 24px;
  border: 0;
  border-radius: 4px;
  background: #2f7551;
  color: #ffffff;
  font: inherit;
  font-weight: 500;
  text-align: center;
  text-decoration: none;
  cursor: pointer;
}
.Button:hover {
  background: #276345;
}
.Code {
  padding: 14px 0;
  border-radius: 4px;
  background: var(--page);
  font-size: 34px;
  font-weight: 500;
  letter-spacing: 0.12em;
  text-align: center;
  user-select: all;
}
.Steps {
  display: grid;
  gap: 8px;
  margin: 0;
  padding-left: 20px;
}
.Link {
  padding: 0;
  border: 0;
  background: none;
  color: var(--link);
  font: inherit;
  text-decoration: underline;
  cursor: pointer;
}
:is(a, button, input):focus-visible {
  outline: 2px solid var(--link);
  outline-offset: 2px;
}
@media (max-width: 480px) {
  body {
    padding: 0;
  }
  .Card {
    min-height: 100vh;
    border-radius: 0;
  }
  .Card__Content {
    padding: 24px;
  }
}
@media (max-height: 784px) {
  .Picture {
    height: 64px;
  }
}
`;
