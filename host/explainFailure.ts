/** One sentence for whoever started the program, in place of a stack trace. */
export function explainFailure(error: unknown): string {
  const { code, path, message } = error as NodeJS.ErrnoException;
  switch (code) {
    case "EACCES":
    case "EPERM":
    case "EROFS":
      return `Lorvan may not write to ${path}: give yourself the right to, or name another folder in LORVAN_DATA_FOLDER.`;
    case "ENOSPC":
    case "EDQUOT":
      return "The disk is full: free some space and start Lorvan again.";
    default:
      return message;
  }
}
