/**
 * A script for the page that keeps the browser from acting on some of its keys: those that save or print the page, show
 * its source, or open a file, a tab, a window, the help, the history, the downloads, the task manager, the reading mode,
 * or the dialog that deletes what the suite has stored. The page's own shortcuts still get them. F12 lies too close to
 * the key for the full screen; Ctrl+Shift+I opens the developer tools, as it does in Electron.
 */
export function refuseBrowserKeys(isMac: boolean): string {
  // The browser goes by the key's code, which is the Latin letter's on a Cyrillic keyboard too. Windows reports AltGr as
  // Ctrl with Alt, and that types letters, as every key with Alt does on macOS.
  return `{
    const isRefused = ({ key, keyCode, altKey, shiftKey, ctrlKey, metaKey }) => {
      const letter = String.fromCharCode(keyCode);
      if (altKey) return ${!isMac} && shiftKey && !ctrlKey && "PR".includes(letter);
      if (!${isMac ? "metaKey" : "ctrlKey"}) return ["F1", "F12"].includes(key) || (shiftKey && key === "Escape");
      return "SPOTNUJ${isMac ? "Y" : "H"}".includes(letter) || (shiftKey && ["Delete", "Backspace"].includes(key));
    };
    const refuse = (event) => isRefused(event) && event.preventDefault();
    // Put last anew for each key, because the page leaves a key alone that somebody has taken before it.
    const putLast = () => {
      removeEventListener("keydown", refuse);
      addEventListener("keydown", refuse);
    };
    addEventListener("keydown", putLast, true);
  }`;
}
