import { ROOM_TO_START_MB } from "./openProfile";

/** The exit code of a host that cannot keep a profile on this machine's disk, whatever runtime opens its window. */
export const DISK_FAULT = 73;

/** One sentence for whoever started the program, in place of a stack trace, and the code with which it ends. */
export function explainFailure(error: unknown): { sentence: string; exitCode: number } {
  const { code, path, message } = error as NodeJS.ErrnoException;
  switch (code) {
    case "EACCES":
    case "EPERM":
    case "EROFS":
      return {
        sentence: `Lorvan may not write to ${path}: give yourself the right to, or name another folder in LORVAN_DATA_FOLDER.`,
        exitCode: DISK_FAULT,
      };
    case "ENOSPC":
    case "EDQUOT":
      return {
        sentence: `The disk is full: free ${ROOM_TO_START_MB} MB for ${path} and start Lorvan again.`,
        exitCode: DISK_FAULT,
      };
    default:
      return { sentence: message, exitCode: 1 };
  }
}
