import { fork, spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { text } from "node:stream/consumers";
import { emptyDatabase, makeEmptyDatabase } from "../server/storage/makeDatabase";
import { serverAddresses } from "./accountServer";
import { errorTextFiles } from "./browserNotices";
import { makeOnce, type Product } from "./makeOnce";

const soundFolder = "dist/build/static/audio";

// The page has to know where a shared server is, and its build hands it only variables that begin with VITE_.
if (serverAddresses.isShared) process.env["VITE_ACCOUNT_SERVER"] = serverAddresses.signInHost;

const page: Product = {
  name: "The page",
  sources: [
    "src",
    "protocol",
    "assets/page",
    "assets/textFonts.css",
    ...errorTextFiles,
    "assets/notation",
    // It knows their version.
    "assets/texts",
    "assets/theory",
    "index.html",
    "vite.config.ts",
    "scripts/browserNotices.ts",
    "scripts/contentPolicy.ts",
    "scripts/licences.ts",
    "scripts/sounds/recordings-licence.txt",
    "package-lock.json",
  ],
  // Read each time anew, as the build does: a script may have changed them meanwhile.
  get settings() {
    return JSON.stringify(Object.entries(process.env).filter(([name]) => name.startsWith("VITE_")));
  },
  result: "dist/build/index.html",
  make: async () => {
    // In a process of its own, because it declares its process to be in production, and everything started from there.
    const vite = spawn(process.execPath, ["node_modules/vite/bin/vite.js", "build", "--logLevel", "warn"], {
      // Vite would clear our line of progress all the time. Its warnings and errors come by the way that is left open.
      stdio: ["ignore", "ignore", "pipe"],
      // A developer may have set NODE_ENV to something else, and would get a slow page.
      env: { ...process.env, NODE_ENV: "production" },
    });
    await succeeds(vite, "The page could not be built.");
  },
};

const programs: Product = {
  name: "The window and the account server",
  sources: ["host", "server", "protocol", "scripts/buildHost.ts", "package-lock.json"],
  result: "dist/server/main.js",
  make: async () => (await import("./buildHost")).buildHost(),
};

/** Every first start of a server copies it. */
const database: Product = {
  name: "The database",
  sources: ["server/storage/makeDatabase.ts"],
  result: emptyDatabase,
  make: makeEmptyDatabase,
};

export const texts: Product = {
  name: "Texts",
  sources: [
    "assets/texts",
    "assets/theory",
    "scripts/texts.ts",
    "scripts/theory.ts",
    "src/core/texts/Language.ts",
    "src/core/texts/localeNamespaces.ts",
  ],
  result: "dist/build/static/locales/en/zav-strings_main.json",
  make: async () => {
    (await import("./texts")).makeTexts("dist/build/static/locales");
    (await import("./theory")).makeTheory("dist/build/static/locales");
  },
};

const pictures: Product = {
  name: "Pictures",
  sources: ["assets/pictures", "scripts/makePictures.ts", "scripts/packIcon.ts"],
  result: "dist/build/static/images/sizes.json",
  make: async (report) => {
    const drawing = fork("scripts/makePictures.ts", {
      execArgv: ["--import", "tsx"],
      stdio: ["ignore", "ignore", "pipe", "ipc"],
    });
    drawing.on("message", report);
    await succeeds(drawing, "The pictures could not be made.");
  },
};

/** The sounds of the first drills. The other instruments are made while the window is already open. */
const sounds: Product = {
  name: "Sounds",
  sources: ["scripts/sounds", "host/sounds", "src/audio/banks", "src/audio/rhythm/RhythmVoice.ts"],
  result: `${soundFolder}/generator.txt`,
  make: async (report) => (await import("./sounds/makeSounds")).makeFirstSounds(soundFolder, report),
};

/** What the child has to say comes in one piece, so that nothing is written between its lines. */
async function succeeds(child: ChildProcess, otherwise: string): Promise<void> {
  const ending = once(child, "exit") as Promise<[number | null]>;
  const told = (await text(child.stderr!)).trim();
  const [exitCode] = await ending;
  if (exitCode !== 0) throw new Error(`${told}\n${otherwise}`.trim());
  if (told) console.warn(told);
}

/** Brings everything that the suite runs on up to date. */
export async function setUp(): Promise<void> {
  const products = [texts, pictures, sounds, page, programs];
  // Whoever uses a shared server starts none of their own.
  await makeOnce(serverAddresses.isShared ? products : [...products, database]);
}

/** Makes the instruments that are still missing. What it could not finish, the next start takes up again. */
export async function makeOtherSounds(report: (progress: string) => void = () => {}): Promise<void> {
  const { makeSounds } = await import("./sounds/makeSounds");
  await makeSounds(soundFolder, report);
}
