/** With Ctrl they save or print the page, or open a file, a tab or a window of the browser. */
const keys = ["S", "P", "O", "T", "N"];

/** A script for the page that keeps the browser from acting on these keys. The page's own shortcuts still get them. */
export function refuseBrowserKeys(isMac: boolean): string {
  // The browser goes by the key's code, which is the Latin letter's on a Cyrillic keyboard too. Windows reports AltGr as
  // Ctrl with Alt, and that types letters.
  return `{
    const refuse = (event) => {
      const isCommand = event.${isMac ? "metaKey" : "ctrlKey"} && !event.altKey;
      if (isCommand && ${JSON.stringify(keys)}.includes(String.fromCharCode(event.keyCode))) event.preventDefault();
    };
    // Put last anew for each key, because the page leaves a key alone that somebody has taken before it.
    const putLast = () => {
      removeEventListener("keydown", refuse);
      addEventListener("keydown", refuse);
    };
    addEventListener("keydown", putLast, true);
  }`;
}
