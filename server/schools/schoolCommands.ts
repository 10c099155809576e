import { PIN } from "../../protocol/programs";
import { normalizeEmail } from "../accounts/accounts";
import { boardModes, type BoardMode } from "../leaderboards/boards";
import { apps, type App } from "../settings";
import type { Database } from "../storage/Database";
import { findProgramToPin } from "./pinnedPrograms";
import { addMembers, createSchool, listSchools, removeMembers, setSchoolBoards, setSchoolHome } from "./schools";

const LONGEST_SCHOOL_NAME = 100;

const sharedSections = ["classic_mode", "arcade_mode", "custom_training", "achievements", "leaderboards"];
const homeSections: Readonly<Record<App, readonly string[]>> = {
  zav: ["easy_mode", ...sharedSections],
  yosk: sharedSections,
  kiv: [...sharedSections, "polyrhythms", "free_practice"],
};

const nameOfMode = ({ app, name }: BoardMode) => `${app}-${name}`;

export const schoolUsage = `npm run school -- <command>

  list                              the schools and their uids
  create <name>                     makes a school and tells its uid
  add <uid> <e-mail address>...     adds users, who leave the school that they were in, but not its programs
  remove <uid> <e-mail address>...  removes members, also from the programs that its homes have shown, with their results
  leaderboards <uid> <mode>...      the modes in which the school has leaderboards of its own; none turns all off
  home <uid> <app> <section>...     what the home of an app shows, in this order; none brings back the usual home

Modes: ${boardModes.map(nameOfMode).join(" ")}
Sections, besides cp:<uid> or cp:<share code> for a custom program, which all users of the school then join:
${apps.map((app) => `  ${app}: ${homeSections[app].join(" ")}`).join("\n")}`;

/** Resolves to what is told to whoever typed it. Throws a sentence for them, and changes nothing, when it is wrong. */
type Command = (database: Database, words: readonly string[]) => Promise<string>;

const list: Command = async (database) => {
  const schools = (await listSchools(database)).toSorted((one, other) => one.name.localeCompare(other.name));
  const lines = schools.map(({ uid, name, members }) => `${uid}  ${name} (members: ${members})`);
  return lines.join("\n") || "There is no school yet.";
};

const create: Command = async (database, words) => {
  const name = words.join(" ").trim();
  if (name === "" || name.length > LONGEST_SCHOOL_NAME) {
    throw new Error(`Give the school a name of 1 to ${LONGEST_SCHOOL_NAME} characters.`);
  }
  return `${name} has the uid ${await createSchool(database, name)}`;
};

const add: Command = async (database, [uid, ...addresses]) => {
  const school = await findSchool(database, uid);
  if (addresses.length === 0) throw new Error("Give the e-mail addresses of the new members.");
  const emails = addresses.map(normalizeEmail);
  await addMembers(database, school.uid, emails);
  return `Added to ${school.name}: ${emails.join(", ")}`;
};

const remove: Command = async (database, [uid, ...addresses]) => {
  const school = await findSchool(database, uid);
  if (addresses.length === 0) throw new Error("Give the e-mail addresses of the members who leave.");
  const emails = addresses.map(normalizeEmail);
  await removeMembers(database, school.uid, emails);
  return `Removed from ${school.name}: ${emails.join(", ")}`;
};

const leaderboards: Command = async (database, [uid, ...names]) => {
  const school = await findSchool(database, uid);
  const modes = names.map((name) => choose("mode", name, boardModes, nameOfMode));
  await setSchoolBoards(database, school.uid, modes);
  return `The leaderboards of ${school.name}: ${names.join(", ") || "none"}`;
};

const home: Command = async (database, [uid, appName = "", ...words]) => {
  const school = await findSchool(database, uid);
  const app = choose("app", appName, apps);
  const entries = [...new Set(await Promise.all(words.map((word) => readHomeEntry(database, app, word))))];
  await setSchoolHome(database, school.uid, app, entries);
  return `The home of ${app} at ${school.name}: ${entries.join(", ") || "as usual"}`;
};

const commands = Object.entries({ list, create, add, remove, leaderboards, home });

export const runSchoolCommand: Command = async (database, [name = "", ...words]) => {
  const [, command] = choose("command", name, commands, ([name]) => name);
  return command(database, words);
};

async function findSchool(database: Database, uid = "") {
  const school = (await listSchools(database)).find((school) => school.uid === uid);
  if (!school) throw new Error(`No school has the uid "${uid}". The command "list" shows them all.`);
  return school;
}

async function readHomeEntry(database: Database, app: App, word: string): Promise<string> {
  if (!word.startsWith(PIN)) return choose("section", word, homeSections[app]);
  const uidOrCode = word.slice(PIN.length);
  const program = await findProgramToPin(database, app, uidOrCode);
  if (!program) throw new Error(`No program of ${app} has the uid or share code "${uidOrCode}".`);
  return PIN + program;
}

function choose<Choice>(
  what: string,
  word: string,
  choices: readonly Choice[],
  nameOf: (choice: Choice) => string = String,
) {
  const choice = choices.find((choice) => nameOf(choice) === word);
  if (choice === undefined) throw new Error(`There is no ${what} "${word}", only ${choices.map(nameOf).join(", ")}.`);
  return choice;
}
