import { runCommand } from "../runCommand";
import { runSchoolCommand, schoolUsage } from "./schoolCommands";

/** `npm run school`, for whoever runs the server. */

const words = process.argv.slice(2);
if (words.length === 0 || words[0] === "--help") console.log(schoolUsage);
else await runCommand((database) => runSchoolCommand(database, words));
